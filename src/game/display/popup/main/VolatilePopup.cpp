#include "game/display/popup/main/VolatilePopup.h"

const Announce<VolatilePopup> announced("game.display.popup.main.VolatilePopup");
