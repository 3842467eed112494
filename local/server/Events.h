#pragma once

#include "Reply.h"
#include "World.h"

/// The defence event and the timed gifts, from world/event.xml. The record `event_player` contains the player's
/// standing in the event.
namespace Events {

void update(World& world); ///< begins and ends the event, and updates the player's rank
void beginDay(World& world);

Record at(int section_id); ///< returns the event in this section; an empty record if there is none
bool runs(const World& world);
/// Adds the points for a victory to the player's event points.
void count(World& world, const Record& stage, int stars);

void write(const World& world, Reply::Element answer);        ///< adds the event as `event_defense_list`
void writeRanking(const World& world, Reply::Element answer); ///< adds the best hundred players as `rank_list`
Record reward(const World& world);                            ///< returns the reward for the player's rank
Record rewardOf(int rank);

/// Returns the event if it is running today, otherwise an empty record. For events of the temple and of Fortune, which
/// last whole days: the first `days` of the player's game, and again after each `rest_days`. An event without
/// `rest_days` doesn't come back.
Record ofToday(const World& world, const Record& event);

/// Returns the player's next gift, or an empty record after the last one. `gift` selects the kind: "event_chk" for the
/// gifts of a new player's first days, or "golden_chk" for the gifts of every day.
Record due(const Record& player, const char* gift);

/// If the next gift of the day is ready, sends it by mail and returns its row of event.xml. Otherwise returns an empty
/// record.
Record takeGolden(World& world);

} // namespace Events
