#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "Turn.h"

/// The wars of the conquest. They are stored in records that all players of this server share:
///
///     war         its kind and land, the end of the gathering, the start, and all orders so far
///     war_side    a banner, and the guild or clan that fights under it
///     war_seat    one of the nine participants: a rival, or the player who has replaced one
///
/// The course of a war is computed from these records, see conquest/War.h.
namespace Wars {

enum Kind { OfGuilds = 1, OfClans, OfPlayers };
constexpr int players = 9;
enum class State { None, Gathering, Matched, Running, Over };

/// Returns the latest war of the player, or of the player's guild or clan. Returns an empty record if there is none.
Record of(const World& world, int kind);
State state(const Record& war);

void gather(World& world, int kind); ///< joins a war that still gathers players, or begins one
void leave(World& world, int kind);  ///< withdraws from the war; allowed only while the war gathers players

// For the lobbies

Records sides(const Record& war); ///< returns the guilds or clans that have arrived
/// Returns the participants who have arrived. When the gathering has ended, they are sorted by banner.
Records seats(const Record& war);

/// Returns the names of the rivals who fight for a banner. `room` is the number of the banner's chat room. The war and
/// the banner are computed from this number.
std::vector<std::string> simulatedFighters(int room);

// During the war

/// Lets the player enter the war. A player without a seat replaces a rival who fights for the player's guild or clan;
/// in this case, returns true. If there is no such rival, the player can only watch.
bool enter(World& world, const Record& war);

/// Adds everything that has changed since the version `since`. If `since` is 0, adds the whole state of the war.
void tell(const World& world, const Record& war, int since, Reply::Element answer);

/// Answers a client. The query contains the id of its `war`, because another war may have begun meanwhile. It can also
/// contain an `order` with its number, `n`.
std::string answer(World& world, const Query& query);

/// The result of a war.
struct Outcome {
    std::array<int, 3> places{}; ///< the place of each banner, from 1 for the winner
    std::string best;            ///< the name of the best player
    int own = 0;                 ///< the place of the player's banner; 0 if the player has never entered
};

/// Calls `pay` for each war of the player that has ended since the last call. Deletes old wars.
void settle(World& world, const std::function<void(const Record& war, const Outcome& outcome)>& pay);

} // namespace Wars
