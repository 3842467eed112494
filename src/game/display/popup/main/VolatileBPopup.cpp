#include "game/display/popup/main/VolatileBPopup.h"

#include "game/display/GameView.h"

const Announce<VolatileBPopup> announced{{.key = "volatile_b"}};

void VolatileBPopup::load(const std::string& message, std::function<void()> callback)
{
    GameView::openToast("volatile_b", with(message, std::move(callback)));
}
