#pragma once

#include <string>
#include <vector>

#include "Reply.h"
#include "World.h"

/// The conquests. Several times a day, a conquest begins, and players can join wars for a while. Wars.h describes the
/// wars themselves, world/conquest.xml the schedule and the rewards. Guilds and clans win points and victories for a
/// monthly ranking, and players win prizes by mail. The record `conquest` contains the player's own state. Its field
/// `phase` overrides the schedule if it is set to "open", "reward" or "closed".
namespace Conquests {

/// Resets the daily limits. Sends the reward for the rank of the player's guild by mail if it wasn't taken.
void beginDay(World& world);
void update(World& world); ///< begins a new month, and gives the prizes of ended wars

bool isOpen(const World& world, int kind);
void writeSchedule(const World& world, int kind, Reply::Element answer);
bool mayJoin(const World& world, int kind); ///< whether the daily limit allows another war
/// Adds `joins` to today's number of wars. `joins` is -1 if the player withdraws from a war.
void count(World& world, int kind, int joins = 1);

/// The number of wars that a simulated guild or clan has fought, and the number that it has won.
struct Fought {
    int wars, victories;
};
/// Returns simulated results for a number of `days`. `might` is the strength of the guild or clan, from 0 to 1.
Fought fought(double days, double might);

/// What a guild or clan has won this month.
struct Standing {
    int id = 0, grade = 0;
    std::string name;
    int points = 0, victories = 0;
};
std::vector<Standing> clans(); ///< returns the month's ranking of the clans

enum By { Points, Victories };
void writeRanking(By by, Reply::Element answer);
/// Adds the guild's ranks, and whether the player can get a reward.
void writeGuild(const World& world, Reply::Element answer);
/// Returns the reward for the guild's rank, or an empty record if the player can't take it now.
Record reward(const World& world);
void takeReward(World& world);
void writeClans(const World& world, Reply::Element answer); ///< adds the texts about the clan war

} // namespace Conquests
