#pragma once

#include "Reply.h"
#include "World.h"

/// The defence event and the timed gifts, from world/event.xml. The record `event_player` contains the player's
/// standing in the event.
namespace Events {

void update(World& world); ///< begins and ends the event, and updates the player's rank
void beginDay(World& world);

Record at(int section_id); ///< the event in this section; an empty record if there is none
bool runs(const World& world);
void count(World& world, const Record& stage, int stars); ///< gives the player the points of a victory

void tell(const World& world, Reply::Element answer);        ///< adds the event as `event_defense_list`
void tellRanking(const World& world, Reply::Element answer); ///< adds the best hundred as `rank_list`
Record reward(const World& world);                           ///< the reward for the player's rank
Record rewardOf(int rank);

/// Returns the player's next gift, or an empty record after the last one. `gift` is "event_chk" for the gifts of a new
/// player's first days, and "golden_chk" for those of each day.
Record due(const Record& player, const char* gift);

/// Sends the next gift of the day by mail if its time has come, and returns its row. Otherwise returns an empty record.
Record takeGolden(World& world);

} // namespace Events
