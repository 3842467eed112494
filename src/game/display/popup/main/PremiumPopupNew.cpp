/*
 * Requests the premium data, then shows either a list of gold packs or one premium pack, depending
 * on the tab. Below both choices, `onChanged()` keeps the purchase event up to date if the player
 * has one. `PlayerData` and `IapLogic` hold the data, so a rebuild needs no arguments.
 */
#include "game/display/popup/main/PremiumPopupNew.h"

#include <algorithm>
#include <utility>

#include "game/data/PlayerData.h"
#include "game/display/GameView.h"
#include "game/display/Slot/PaymentSlot.h"
#include "game/logic/IapLogic.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<PremiumPopupNew> announced{{.key = "premium_new", .tracked_as = "프리미엄 화면"}};

namespace {

constexpr double gauge_width = 429;

/// Returns the packs of gold. Gifts for a streamer are left out, because `OstrelPaymentPopup` sells them.
std::vector<IapLogic::Product> packsOfGold()
{
    // This is a copy, so erasing from it leaves the shared list in `IapLogic` complete.
    auto packs = IapLogic::iap_cash_list;
    std::erase_if(packs, [](const auto& pack) { return pack->type != IapLogic::currency_pack; });
    return packs;
}

} // namespace

void PremiumPopupNew::load(CashLogic::Tab tab)
{
    // Only the answer to `reqPremium` opens the popup; the prices are requested first but not
    // waited for here.
    IapLogic::askPrices();
    CashLogic::reqPremium([tab] { open<PremiumPopupNew>(tab); });
}

void PremiumPopupNew::onCreated()
{
    tabs.onChosen([this] { onChanged(); });
    onTap(btn_reward, "btn_click1", PlayerLogic::reqCashEvent);
    instPack.done = [this] { close(); };
}

void PremiumPopupNew::onActivated(std::optional<CashLogic::Tab> tab)
{
    tabs.choose(tab.value_or(CashLogic::Premium1));
    onChanged();
    list.toTop();
}

void PremiumPopupNew::onChanged()
{
    // The index is used directly as a `CashLogic::Tab`, so the order of the tabs has to match the
    // values of that enum.
    const auto tab = CashLogic::Tab(tabs.chosen());
    const bool sells_gold = tab == CashLogic::CurrencyPacks;
    list.visible = sells_gold;
    instPack.visible = !sells_gold;
    if (sells_gold)
        list.fill(packsOfGold(), &PaymentSlot::Build);
    else
        instPack.Build(tab, "_new");
    insCashReward.visible = PlayerData::player_cash_event != nullptr;
    // `buildEvent()` takes a reference, so it may run only if the event exists.
    if (insCashReward.visible) buildEvent(*PlayerData::player_cash_event);
}

void PremiumPopupNew::buildEvent(const PlayerCashEvent& event)
{
    const bool is_reached = event.acc_cash >= event.money, is_taken = is_reached && event.get_reward1 > 0;
    insCashReward.part<DisplayObject>("disable_pre").visible = !is_reached;
    insCashReward.part<DisplayObject>("disable_com").visible = is_taken;
    btn_reward.visible = is_reached && !is_taken;
    insCashReward.part<TextField>("text_desc").setText(L::g("UI_PREMIUM_POPUP_TEXT_IMG_TEXT_HERO_INFO", event.money));
    BuildGauge(is_taken, event.acc_cash, event.money);
}

void PremiumPopupNew::BuildGauge(bool complete, int amount, int target)
{
    const int shown = std::min(amount, target);
    // For 300 of 500 the share is 0.6 and the mask 257.4 wide. Limiting `shown` to the target
    // keeps the share at 1 or less. A target of 0 gives a share of 0 without a division.
    const double share = complete ? 1 : shown > 0 ? double(shown) / target : 0;
    instGauge.part<DisplayObject>("instComplete").visible = complete;
    instGauge.part<TextField>("text_num").setText(complete ? "" : StringUtil::outOf(shown, target));
    instGauge.part<Area>("instMask").resize({0, 0, gauge_width * share, instGauge.height()});
}
