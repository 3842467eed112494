#include "game/display/popup/main/VellPopup.h"

const Announce<VellPopup> announced{{.key = "vell"}};

void VellPopup::load(const std::string& message, std::function<void()> callback)
{
    open<VellPopup>(message, std::move(callback), plain);
}
