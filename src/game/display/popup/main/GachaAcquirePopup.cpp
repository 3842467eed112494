#include "game/display/popup/main/GachaAcquirePopup.h"

#include "game/display/GameView.h"
#include "game/display/page/sub/GachaPage.h"

const Announce<GachaAcquirePopup> announced{{.key = "gacha_acquire", .width = 687}};

void GachaAcquirePopup::load(const std::shared_ptr<CReward>& reward)
{
    open<GachaAcquirePopup>(reward);
}

void GachaAcquirePopup::onCreated()
{
    instSlotBundle.count = CSlotAsset::Count::Gained;
    instSlotBundle.SetSprite(*this);
    onTap(part("btn_ok"), "btn_click1", [this] { close(); });
    onTap(part("btn_more"), "btn_click1", [this] {
        close();
        Page::get<GachaPage>()->ReguestGachaLogicGacha();
    });
    for (Clip* card : instCard)
        card->onFrame([card] {
            if (card->frame() == card->frames()) card->visible = false;
        });
}

void GachaAcquirePopup::onActivated(std::shared_ptr<CReward> reward)
{
    instSlotBundle.CleanPage();
    instSlotBundle.Build(reward->reward_list);
    for (std::size_t i = 0; i < instCard.size(); ++i) {
        instCard[i]->visible = i < reward->reward_list.size();
        instCard[i]->playFrom(1);
    }
}

void GachaAcquirePopup::onDeactivated()
{
    instSlotBundle.Build(std::vector<CSlotAsset::Thing>());
}
