#pragma once

#include "Reply.h"
#include "World.h"

/// When conquests are held, as world/conquest.xml has it, and what they bring: guilds have points and victories in a
/// month, players a prize by mail. `conquest` in a game keeps what is the player's own; who sets its `phase` to "open",
/// "reward" or "closed" holds them against the clock. Wars.h has the wars.
namespace Conquests {

void pass(World& world); ///< what wars that have ended have brought

bool isOpen(const World& world, int kind);
void tellSchedule(const World& world, int kind, Reply::Element answer);
bool mayJoin(const World& world, int kind); ///< once more today
void count(World& world, int kind, int joins = 1);

/// What a guild or clan of this world has done by itself in so many days; its might is between 0 and 1.
struct Fought {
    int wars, victories;
};
Fought fought(double days, double might);

enum By { Points, Victories };
void tellRanking(By by, Reply::Element answer);
void tellGuild(const World& world, Reply::Element answer); ///< how the player's guild stands there, and his reward
Record reward(const World& world);                         ///< the tier of his guild; empty when he can't take one
void takeReward(World& world);
void tellClans(const World& world, Reply::Element answer); ///< the texts of the clans' war

} // namespace Conquests
