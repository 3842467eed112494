#pragma once

class FramePage;

/// What the town's buttons do.
namespace FrameControls {

void wire(FramePage& page);
void openGuild(); ///< opens the player's guild, or the list of guilds if the player has none

} // namespace FrameControls
