#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "Turn.h"

/// The wars of the conquest, for all who play on this server. They are records that all share:
///
///     war         its kind and land, until when people gather, when it starts, and all orders so far
///     war_side    a banner: the guild or the clan that fights under it
///     war_seat    one of its nine players: somebody of this world, or who has taken his place
///
/// The war itself follows from them: see conquest/War.h.
namespace Wars {

enum Kind { OfGuilds = 1, OfClans, OfPlayers };
constexpr int players = 9;
enum class State { None, Gathering, Matched, Running, Over };

/// The player's last war, or that of his guild or clan; an empty record when there is none.
Record of(const World& world, int kind);
State state(const Record& war);

void gather(World& world, int kind); ///< who comes meanwhile joins the same war
void leave(World& world, int kind);  ///< while people gather

// For the lobbies

Records sides(const Record& war); ///< that have come
Records seats(const Record& war); ///< the same; by banners once it is matched

/// Those of this world's people who fight for a banner. Each banner has a room to talk in, whose number tells the war.
std::vector<std::string> mates(int room);

// In the war

/// Gives the player the seat of somebody of his guild or clan; false when he has one already, or none is free: he
/// watches then.
bool enter(World& world, const Record& war);

/// What has changed since a version; 0: all. The query names its `war`: another may have begun meanwhile. It may hold
/// an `order`, and its number, `n`.
void tell(const World& world, const Record& war, int since, Reply::Element answer);
std::string answer(World& world, const Query& query);

/// What has come out of a war.
struct Outcome {
    std::array<int, 3> places{}; ///< of the banners, from 1
    std::string best;            ///< player
    int own = 0;                 ///< the place of the player's banner; 0 when he has never come
};

/// Calls for each war of the player that has ended since the last time.
void settle(World& world, const std::function<void(const Record& war, const Outcome& outcome)>& pay);

} // namespace Wars
