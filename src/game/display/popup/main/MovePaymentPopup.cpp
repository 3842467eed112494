/*
 * Shows a message passed in as markup; OK closes the popup and opens PremiumPopupNew at the
 * currency packs, while cancel only closes it.
 */
#include "game/display/popup/main/MovePaymentPopup.h"

#include "game/display/popup/main/PremiumPopupNew.h"

const Announce<MovePaymentPopup> announced{{.key = "move_payment"}};

void MovePaymentPopup::onCreated()
{
    onTap(part("btn_ok"), "btn_click1", [this] {
        close();
        PremiumPopupNew::load(CashLogic::CurrencyPacks);
    });
    onTap(part("btn_cancel"), "btn_click2", [this] { close(); });
}

void MovePaymentPopup::onActivated(std::string message)
{
    part<TextField>("text_message").setMarkup(message);
}
