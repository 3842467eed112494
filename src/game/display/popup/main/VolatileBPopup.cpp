#include "game/display/popup/main/VolatileBPopup.h"

const Announce<VolatileBPopup> announced("game.display.popup.main.VolatileBPopup");
