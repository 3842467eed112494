#pragma once

#include <cstdint>

#include "Reply.h"
#include "World.h"
#include "squads/Squad.h"

/// The boss raid, from world/raid.xml. The record `raid` contains its phase, the time left and the boss. Tests and
/// tools can set the phase:
///
///     idle    no boss comes for hours
///     ready   the first boss comes soon
///     boss    the boss can be fought
///     won     the boss is defeated
///     lost    the boss has escaped
///     rest    the next boss comes later; the results of the last raid are shown
///
/// Tests and tools can also set `remain`, the seconds left in this phase. `raid_blow` records are the player's attacks,
/// `raid_player` contains the player's points and ranks.
namespace Raids {

void update(World& world); ///< enters the phase that is due, and updates the ranks

bool restToday(); ///< whether no boss comes today
bool runs(const World& world);
Squad boss(const World& world);
std::string place(const World& world); ///< returns the name of the battle's background

/// Records the damage of a battle, and returns it. The damage is limited to the health that the boss has left.
int strike(World& world, std::int64_t damage);

int pay(World& world); ///< gives the player silver for a battle, won or lost; returns the amount

/// Adds the element `raid`: the phase, the boss, the latest attacks, and the best players and guilds.
void write(const World& world, Reply::Element answer);
void writeRanking(const World& world, bool of_month, Reply::Element list);
/// Returns the reward that the player can take; empty if there is none.
Record reward(const World& world, bool of_month);

} // namespace Raids
