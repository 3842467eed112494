/*
 * Switches between two premium packs and a reward for accumulated purchases. The chosen tab
 * decides which of the two areas is visible, and `onChanged()` rebuilds only that one.
 */
#include "game/display/popup/main/PremiumPopup.h"

#include <utility>

#include "game/common/data/ImageResource.h"
#include "game/data/PlayerData.h"
#include "game/data/Value.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"

const Announce<PremiumPopup> announced{{.key = "premium"}};

void PremiumPopup::onCreated()
{
    tabs.onChosen([this] { onChanged(); });
    onTap(insReward.part("btn_cash_reward"), "btn_click1", PlayerLogic::reqCashEvent);
    instPack.done = [this] { close(); };
}

void PremiumPopup::onActivated(int tab)
{
    tabs.choose(tab);
    onChanged();
}

void PremiumPopup::onChanged()
{
    constexpr CashLogic::Tab packs[] = {CashLogic::Premium1, CashLogic::Premium2};

    const auto tab = std::size_t(tabs.chosen());
    // Tabs 0 and 1 are packs; any other index shows the reward. The cast would turn -1 into a huge
    // number, which also counts as the reward.
    const bool is_pack = tab < std::size(packs);
    instPack.visible = is_pack;
    insReward.visible = !is_pack;
    if (is_pack) return instPack.Build(packs[tab]);

    const auto event = PlayerData::player_cash_event;
    // With a target of 500, a sum of 300 shows `disable2`, and 500 shows the button until
    // `get_reward1` rises above 0. Without an event nothing is reached.
    const bool is_reached = event && event->acc_cash >= event->money, is_taken = is_reached && event->get_reward1 > 0;
    insReward.part<TextField>("text_desc")
        .setText(L::g("UI_PREMIUM_POPUP_TEXT_IMG_TEXT_HERO_INFO", event ? event->money : 0));
    ImageResource::show(insReward.part("instPos"), "images", Value::getString("ImagePremium") + "_cash", "png");
    insReward.part<DisplayObject>("disable2").visible = !is_reached;
    insReward.part<DisplayObject>("disable_com").visible = is_taken;
    insReward.part<DisplayObject>("btn_cash_reward").visible = is_reached && !is_taken;
}
