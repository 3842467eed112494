/*
 * Extends the base slot with a gift variant. The type of the pack picks the background, the event
 * marks and the name shown, and a gift must pass checks on the clan's master before its purchase
 * starts.
 */
#include "game/display/Slot/OstrelPamentSlot.h"

#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/popup/main/SimplePopup.h"
#include "lib/L.h"

const Announce<OstrelPamentSlot> announced;

namespace {

constexpr int packs_with_bonus = 9;

} // namespace

void OstrelPamentSlot::Update()
{
    // The base class sets the price, and also sets `instEvent` with its own number of packs. It
    // has to run first, so that the value set below wins.
    PaymentSlot::Update();
    part<Clip>("instBg").stopAt(isGift() ? 2 : 1);
    part<DisplayObject>("instEvent").visible = !isGift() && isFirstPurchase(packs_with_bonus);
    part<DisplayObject>("text_desc3").visible = !isGift();
    part<DisplayObject>("instEvent2").visible = part<DisplayObject>("instBJ").visible = isGift();
    part<TextField>("text_name").setText(isGift() && ClanData::myClan ? ClanData::myClan->name : "");
    part<TextField>("text_vell").setText(pack_->velloc > 0 ? L::g("UI_OSTREL_PAYMENT_TEXT_VELLOC", pack_->velloc) : "");
}

bool OstrelPamentSlot::isGift() const
{
    return pack_->type == IapLogic::gift_pack;
}

void OstrelPamentSlot::buy() const
{
    if (isGift()) {
        const auto clan = ClanData::myClan;
        // A gift needs a receiver, so without a clan the tap does nothing.
        if (!clan) return;
        if (clan->master_id == GameData::player->id)
            return SimplePopup::load(L::g("UI_OSTREL_PAYMENT_TEXT_NOT_TO_YOURSELF"));
        if (clan->master_id == 0) return SimplePopup::load(L::g("UI_OSTREL_PAYMENT_TEXT_PLAYS_NOT"));
    }
    IapLogic::buy(pack_);
}
