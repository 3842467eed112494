/*
 * Registers the toast under its key and opens it with a message and callback.
 */
#include "game/display/popup/main/VolatileBPopup.h"

const Announce<VolatileBPopup> announced{{.key = "volatile_b", .is_toast = true}};

void VolatileBPopup::load(const std::string& message, std::function<void()> callback)
{
    open<VolatileBPopup>(message, std::move(callback));
}
