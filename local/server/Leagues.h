#pragma once

#include "Reply.h"
#include "Rivals.h"
#include "World.h"

/// The arena's leagues, as world/arena.xml has them: where the player and his rivals stand, and who attacks him while
/// he is away. The game keeps what has passed between him and a rival (`rival`), and his battles (`battle_log`).
namespace Leagues {

Record rule(const std::string& kind, int number = 0); ///< a row of arena.xml: the league or opponent of that number

void pass(World& world); ///< what time has brought: attacks

/// In the player's league. He has none, 0, until he has fought, and who is in another league has none there.
int rank(const World& world);
int rank(const World& world, const Rival& rival);
int points(const World& world, const Rival& rival);

/// The player has fought against the rival, whoever began. Returns the points that he has won, or lost.
int score(World& world, const Rival& rival, bool won, bool was_attacked = false, double at = secondsNow());

void tellRanking(const World& world, int league, Reply::Element answer); ///< as `rank_list`: the best hundred

} // namespace Leagues
