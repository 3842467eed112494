#pragma once

#include "World.h"

/// Who comes into a war of the conquest: players, guilds or clans, and people of this world who are about as strong.
namespace Gathering {

constexpr int lasts = 12; ///< seconds

void join(const World& world, int kind); ///< who comes meanwhile joins the same war
void leave(const World& world, const Record& war);
void deal(const Record& war); ///< makes the banners equally strong

/// Gives somebody's place to the player.
void seat(const Record& place, const World& world);

int idOf(const World& world);             ///< the player's
int sideOf(const World& world, int kind); ///< the guild or clan that he fights for; 0: for none
Records sidesOf(const Record& war);       ///< by their banners
Records seatsOf(const Record& war);       ///< by their places

} // namespace Gathering
