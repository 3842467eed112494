/*
 * Registers the large toast under its key; `VolatileNotice` does the rest.
 */
#include "game/display/popup/main/VolatilePopup.h"

const Announce<VolatilePopup> announced{{.key = "volatile_a", .is_toast = true}};
