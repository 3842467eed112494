#pragma once

#include "World.h"

/// Finds the participants of a war: players, guilds or clans, and rivals of similar strength.
namespace Gathering {

constexpr int lasts = 12; ///< seconds

void join(const World& world, int kind); ///< joins a war that still gathers, or begins one
void leave(const World& world, const Record& war);
void assignBanners(const Record& war); ///< distributes players and rivals evenly over the banners

/// Gives a rival's seat to the player.
void seat(const Record& place, const World& world);

int idOf(const World& world);             ///< the player's id
int sideOf(const World& world, int kind); ///< the id of the player's guild or clan; 0 if none
Records sidesOf(const Record& war);       ///< sorted by banner
Records seatsOf(const Record& war);       ///< sorted by seat

} // namespace Gathering
