#include "game/display/popup/main/VolatilePopup.h"

#include "game/display/GameView.h"

const Announce<VolatilePopup> announced{{.key = "volatile_a"}};

void VolatilePopup::load(const std::string& message, std::function<void()> callback)
{
    GameView::openToast("volatile_a", with(message, std::move(callback)));
}
