/*
 * Lists the cash packs from IapLogic, refilled on every change and scrolled to the top on
 * activation.
 */
#include "game/display/popup/main/PaymentPopup.h"

#include "game/display/Slot/PaymentSlot.h"

const Announce<PaymentPopup> announced{{.key = "payment", .tracked_as = "결제 화면"}};

void PaymentPopup::onActivated()
{
    onChanged();
    list.toTop();
}

void PaymentPopup::onChanged()
{
    list.fill(IapLogic::iap_cash_list, &PaymentSlot::Build);
}
