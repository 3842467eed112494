/*
 * Registers the battle's theme and layouts with the client during static initialisation.
 */
#include "../ModuleArt.h"

extern "C" const EmbeddedFile battle_theme[], battle_art[];

const ModuleArt announced(battle_theme, battle_art, "game/battle/");
