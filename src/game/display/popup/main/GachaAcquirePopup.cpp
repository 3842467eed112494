/*
 * Shows the prizes of a draw and covers them with cards. onActivated builds the slots first,
 * because the cards take their positions from the cells. The frame handlers set in onCreated then
 * hide each card when its animation ends.
 */
#include "game/display/popup/main/GachaAcquirePopup.h"

#include "game/display/GameView.h"
#include "game/display/page/sub/GachaPage.h"

const Announce<GachaAcquirePopup> announced{{.key = "gacha_acquire", .width = 687}};

void GachaAcquirePopup::onCreated()
{
    instSlotBundle.SetSprite(*this);
    onTap(part("btn_ok"), "btn_click1", [this] { close(); });
    onTap(part("btn_more"), "btn_click1", [this] {
        close();
        Page::get<GachaPage>()->ReguestGachaLogicGacha();
    });
    for (Clip* card : instCard)
        card->onFrame([this, card] {
            if (card->frame() < card->frames()) return;
            card->visible = false;
            // The text names the prizes, so it stays hidden while a card still covers one.
            text_things.visible = std::ranges::none_of(instCard, &Clip::visible);
        });
}

void GachaAcquirePopup::onActivated(std::shared_ptr<CReward> reward)
{
    instSlotBundle.Build(reward->reward_list);
    text_things.setText(inWords(*reward));
    text_things.visible = false; // shown after all cards have turned over
    for (std::size_t i = 0; i < instCard.size(); ++i) {
        const CSlotAsset& cell = *instSlotBundle.cells()[i];
        // Centres the card on its cell: 100 + 80 + 60 / 2 = 210.
        instCard[i]->x = instSlotBundle.x + cell.x + cell.width() / 2;
        instCard[i]->visible = i < reward->reward_list.size();
        instCard[i]->playFrom(1);
    }
}

void GachaAcquirePopup::onDeactivated()
{
    instSlotBundle.Build({});
}
