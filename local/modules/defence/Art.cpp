#include "../ModuleArt.h"

extern "C" const EmbeddedFile defence_theme[], defence_art[];

const ModuleArt announced(defence_theme, defence_art, "game/play3/");

/// Replaces the shadow in the monsters' drawings by an empty shape. `Figures` draws the shadows separately, so that
/// they stay on the ground below a flying monster.
const bool without_shadows =
    (Theme::add(ArtNode::text("shadows", "<theme><shape name=\"m-ground\"/></theme>", "theme")), true);
