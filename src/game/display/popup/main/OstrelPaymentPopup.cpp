/*
 * Lists the cash packs from IapLogic, with the name of the player's clan if there is one. Changes
 * refill the list; only activation also scrolls it to the top.
 */
#include "game/display/popup/main/OstrelPaymentPopup.h"

#include "game/data/ClanData.h"
#include "game/display/Slot/PaymentSlot.h"

const Announce<OstrelPaymentPopup> announced{{.key = "ostrel_payment"}};

void OstrelPaymentPopup::onActivated()
{
    part<DisplayObject>("instBJ").visible = ClanData::myClan != nullptr;
    part<TextField>("text_bj_name").setText(ClanData::myClan ? ClanData::myClan->name : "");
    onChanged();
    list.toTop();
}

void OstrelPaymentPopup::onChanged()
{
    list.fill(IapLogic::iap_cash_list, &PaymentSlot::Build);
}
