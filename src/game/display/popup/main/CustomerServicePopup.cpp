/*
 * Forwards its arguments to the opened popup; the display and the buttons are inherited from
 * `SimplePopup`.
 */
#include "game/display/popup/main/CustomerServicePopup.h"

const Announce<CustomerServicePopup> announced{{.key = "customer_service"}};

void CustomerServicePopup::load(const std::string& message, std::function<void()> callback, int mode)
{
    open<CustomerServicePopup>(message, std::move(callback), mode);
}
