#include "../ModuleArt.h"

extern "C" const EmbeddedFile defence_theme[], defence_art[];

const ModuleArt announced(defence_theme, defence_art, "game/play3/");

/// On the field the monsters' shadows stay on the ground.
const bool without_shadows =
    (Theme::add(ArtNode::text("shadows", "<theme><shape name=\"m-ground\"/></theme>", "theme")), true);
