#pragma once

#include <vector>

#include "World.h"

/// Finds the participants of a war: players, and simulated players of similar strength. Three teams fight each other.
/// In a guild war, each team is a guild; in a clan war, a clan.
namespace Gathering {

constexpr int lasts = 12; ///< seconds in which other players can join a new war

void join(const World& world, int kind); ///< joins a war that other players can still join, or begins a new one
/// Withdraws the player from a war of players. From a war of guilds, withdraws the player's whole guild. In each case,
/// the server finds a replacement.
void leave(const World& world, const Record& war);
/// In a war of players, assigns the participants to teams of about equal strength. In other wars, the guilds or clans
/// are the teams.
void assignTeams(const Record& war);

/// Lets the player take part in a war instead of a simulated player, whose seat is `place`.
void seat(const Record& place, const World& world);

int idOf(const World& world);             ///< returns the player's id
int sideOf(const World& world, int kind); ///< returns the id of the player's guild or clan; 0 if none
Records sidesOf(const Record& war);       ///< returns the guilds or clans, sorted by team
Records seatsOf(const Record& war);       ///< returns the participants, sorted by seat
std::vector<Records> matchesOfClans();    ///< returns the clans that fight each other today, three per match

} // namespace Gathering
