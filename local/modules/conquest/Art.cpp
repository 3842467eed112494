/*
 * Hands two tables of embedded files and a path to `ModuleArt`.
 */
#include "../ModuleArt.h"

extern "C" const EmbeddedFile conquest_theme[], conquest_art[];

const ModuleArt announced(conquest_theme, conquest_art, "game/cq/");
