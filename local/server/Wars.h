#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "Turn.h"

/// The wars of the conquest. They are stored in records that all players of this server share:
///
///     war         its kind and land, the end of the gathering, the start, and all orders so far
///     war_side    one of the three teams: its number `banner`, and its guild or clan
///     war_seat    one of the nine participants: a simulated player, or the player who has replaced one
///
/// The course of a war is computed from these records, see conquest/War.h.
namespace Wars {

enum Kind { OfGuilds = 1, OfClans, OfPlayers };
constexpr int players = 9;
enum class State { None, Gathering, Matched, Running, Over };

/// Returns the current war of the player, or of the player's guild or clan. Another player may have begun a second war
/// with the same guild or clan: it doesn't count before the first one is over. Without a current war, returns the
/// latest one, or an empty record if there is none.
Record of(const World& world, int kind);
State state(const Record& war);

void gather(World& world, int kind); ///< joins a war that other players can still join, or begins a new one
void leave(World& world, int kind);  ///< withdraws from the war; allowed only while other players can still join

// For the lobbies

Records sides(const Record& war); ///< returns the guilds or clans that have joined so far
/// Returns the participants who have joined so far. Once a player has entered the war, they are sorted by team.
Records seats(const Record& war);

/// Returns the names of the simulated players in a team. `room`, the number of the team's chat room, identifies the war
/// and the team.
std::vector<std::string> simulatedFighters(int room);

// During the war

/// Lets the player enter the war. A player who isn't one of the participants replaces a simulated player of the same
/// guild or clan, or can only watch if there is none. Returns whether a simulated player was replaced.
bool enter(World& world, const Record& war);

/// Adds everything that has changed since the version `since` of the war's state. If `since` is 0, adds the whole
/// state.
void write(const World& world, const Record& war, int since, Reply::Element answer);

/// Answers a client that takes part in a war. The parameter `war` is the war's id. A request can also contain an
/// `order`, such as "healing 3", and the order's number, `n`.
std::string answer(World& world, const Query& query);

/// The result of a war.
struct Outcome {
    std::array<int, 3> places{}; ///< the place of each team, from 1 for the winner
    std::string best;            ///< the name of the best player
    int own = 0;                 ///< the place of the player's team; 0 if the player has never entered the war
};

/// Calls `pay` for each war of the player that has ended since the last call. Deletes old wars.
void settle(World& world, const std::function<void(const Record& war, const Outcome& outcome)>& pay);

} // namespace Wars
