#pragma once

#include "Reply.h"
#include "World.h"

/// The defence event of world/event.xml. The player's standing in it is the record `event_player`.
namespace Events {

void pass(World& world); ///< begins and ends it, and ranks the player

Record at(int section_id); ///< the event that is fought there; an empty record when there is none
bool runs(const World& world);
void count(World& world, const Record& stage, int stars); ///< the points of a victory there

void tell(const World& world, Reply::Element answer);        ///< as `event_defense_list`
void tellRanking(const World& world, Reply::Element answer); ///< as `rank_list`: the best hundred
Record reward(const World& world);                           ///< the row of what the player's rank wins

} // namespace Events
