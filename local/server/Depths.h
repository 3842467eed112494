#pragma once

#include "Ranking.h"

/// The dungeon's floors, as world/dungeon.xml has them, and how deep everybody has come. The game keeps the player's
/// attempts at each floor as `dungeon`, and the last one that he has cleared in `dungeon_player`.
namespace Depths {

void add(const Records& rules, pugi::xml_node floors); ///< to the list of floors, as clients get it

Record model(int floor);                  ///< an empty record when there is none
Record attempts(World& world, int floor); ///< the player's at this floor
int cleared(const World& world);          ///< the last floor that he has

std::string place(int floor); ///< where its battle is seen: it gets darker
Record usual(int floor);      ///< the rule of what a victory there brings each time

/// The player has fought there. A defeat weakens the guardian.
void end(World& world, int floor, bool won);

Ranking ranking(const World& world);

} // namespace Depths
