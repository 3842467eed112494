/*
 * Fetches the coupon list first and opens the form when the request calls back. `redeem()` checks
 * the typed code, closes the form and passes the code on to `PlayerLogic`.
 */
#include "game/display/popup/main/CouponPopup.h"

#include "game/common/SoundControl.h"
#include "game/display/makeRoomFor.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/TownLogic.h"
#include "lib/L.h"

const Announce<CouponPopup> announced{{.key = "coupon"}};

void CouponPopup::load()
{
    TownLogic::doReqCouponList([] { open<CouponPopup>(); });
}

void CouponPopup::onCreated()
{
    part<Button>("btn_ok").onClick([this] { redeem(); });
    makeRoomFor(text_input);
}

void CouponPopup::onActivated()
{
    text_input.setText("");
}

void CouponPopup::redeem()
{
    constexpr int any_event = -1;

    const std::string code = text_input.text();
    // Returning before `close()` keeps the form open behind the message, so the player can type a
    // code and tap again.
    if (code.empty()) return SimplePopup::load(L::g("UI_COUPON_POPUP_TEXT_IMG_TEXT_INSERT_COUPON"));
    SoundControl::play("btn_click1");
    close();
    PlayerLogic::reqCoupon(any_event, code);
}
