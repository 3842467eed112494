#include "game/display/popup/main/VolatileBPopup.h"

#include "game/display/Effect/PlayerLevelUpEffect.h"

const Announce<VolatileBPopup> announced{{.key = "volatile_b", .is_toast = true}};

void VolatileBPopup::load(const std::string& message, std::function<void()> callback)
{
    Effect::get<PlayerLevelUpEffect>()->whenGone(
        [message, callback = std::move(callback)] { open<VolatileBPopup>(message, callback); });
}
