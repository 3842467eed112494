#pragma once

#include "World.h"

/// Finds the participants of a war: players, guilds or clans, and rivals (simulated players) of similar strength. The
/// three sides of a war are called banners.
namespace Gathering {

constexpr int lasts = 12; ///< seconds in which other players can join a new war

void join(const World& world, int kind);           ///< joins a war that still gathers players, or begins one
void leave(const World& world, const Record& war); ///< replaces the player, or the player's side, by rivals
/// In a war of players, assigns the participants to banners, so that all banners are about equally strong. In other
/// wars, each guild or clan already has its banner.
void assignBanners(const Record& war);

/// Gives the player the seat `place`, which a rival had.
void seat(const Record& place, const World& world);

int idOf(const World& world);             ///< returns the player's id
int sideOf(const World& world, int kind); ///< returns the id of the player's guild or clan; 0 if none
Records sidesOf(const Record& war);       ///< returns the guilds or clans, sorted by banner
Records seatsOf(const Record& war);       ///< returns the participants, sorted by seat

} // namespace Gathering
