#pragma once

#include "Ranking.h"

/// The floors of the dungeon, generated from world/dungeon.xml, and their ranking. A `dungeon` record contains the
/// player's attempts at one floor. `dungeon_player` contains the deepest floor that the player has cleared.
namespace Depths {

void add(const Records& rules, pugi::xml_node floors); ///< adds all floors to the list that clients receive

Record model(int floor); ///< returns the floor's row in the list; an empty record if the floor doesn't exist
Record attempts(World& world, int floor); ///< returns the player's attempts at this floor
int cleared(const World& world);          ///< returns the deepest floor that the player has cleared

std::string place(int floor); ///< returns the name of the battle's background on this floor
Record usual(int floor);      ///< returns the row of dungeon.xml with the rewards for every victory on this floor

/// Records the result of a battle. The first defeats weaken the guardian for later attempts.
void end(World& world, int floor, bool won);

Ranking ranking(const World& world);

} // namespace Depths
