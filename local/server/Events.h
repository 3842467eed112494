#pragma once

#include "Reply.h"
#include "World.h"

/// What world/event.xml holds: the defence event, in which the record `event_player` is the player's standing, and
/// gifts.
namespace Events {

void pass(World& world); ///< begins and ends it, and ranks the player
void beginDay(World& world);

Record at(int section_id); ///< the event that is fought there; an empty record when there is none
bool runs(const World& world);
void count(World& world, const Record& stage, int stars); ///< the points of a victory there

void tell(const World& world, Reply::Element answer);        ///< as `event_defense_list`
void tellRanking(const World& world, Reply::Element answer); ///< as `rank_list`: the best hundred
Record reward(const World& world);                           ///< the row of what the player's rank wins
Record rewardOf(int rank);

/// What the player is given next: "event_chk" in his first days, "golden_chk" each day. An empty row after the last.
Record due(const Record& player, const char* gift);

/// Sends the golden time's reward by mail and returns its row; an empty one while it isn't ready.
Record takeGolden(World& world);

} // namespace Events
