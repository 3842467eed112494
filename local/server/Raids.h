#pragma once

#include <cstdint>

#include "Reply.h"
#include "World.h"
#include "squads/Squad.h"

/// The boss raid, as world/raid.xml has it. The game keeps it as `raid`: its phase, how long that lasts, and the boss.
/// Whoever sets the phase puts the raid there:
///
///     idle    nobody is expected for hours      boss    he is here
///     ready   the first one is coming soon      won     he has fallen     lost    he has got away
///     rest    the next one is on his way; the last one is still talked of
///
/// and who sets `remain`, a number of seconds, too, into the middle of it. The player's battles are `raid_blow`, what
/// all of them have brought him `raid_player`.
namespace Raids {

void pass(World& world); ///< what time has brought

bool runs(const World& world);
Squad boss(const World& world);
std::string place(const World& world); ///< of the battle: his lair

/// The player has fought. Returns what that has taken from the boss.
int strike(World& world, std::int64_t damage);

int pay(World& world); ///< silver for a battle, however it went

void tell(const World& world, Reply::Element answer); ///< as `raid`: the phase, the boss, who strikes, who leads
void tellRanking(const World& world, bool of_month, Reply::Element list);
Record reward(const World& world, bool of_month); ///< the tier that waits for the player; empty when none does

} // namespace Raids
