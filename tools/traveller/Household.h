#pragma once

#include "Session.h"

/// Uses what the player owns, as experienced players do. Each function does everything that is possible now.
namespace Household {

/// Calls `collect()`, `open()`, `trade()`, `callHeroes()`, `teach()` and `forge()`, and claims the rewards of quests.
void keep(Session& session);

void claimQuests(Session& session);
bool mayGrow(const Session& session, int hero_id); ///< false if the player has this hero with all enhancements

void rebirthHeroes(Session& session); ///< carries out all possible rebirths

void takeStars(Session& session, int section_id); ///< claims the rewards for the stars of a section

/// Returns up to eight heroes for the towers: two of each race, if possible.
std::vector<int> team(const Session& session);
void deploy(Session& session, int section_id); ///< gives the towers of this section to the team
std::string wish(const Session& session);      ///< returns what would improve the team most, or "nothing"

// The steps of `keep()`

void collect(Session& session); ///< takes taxes, daily rewards and mails
void open(Session& session);    ///< opens chests, uses star tickets, and composes heroes and items from their pieces
void trade(Session& session);   ///< spends medals, friend points and gold
void callHeroes(Session& session);
void endTrainings(Session& session);
void teach(Session& session);
void forge(Session& session);

} // namespace Household

/// The battles outside the campaign: arena, dungeon, raid and conquest.
namespace Sports {

void play(Session& session);
void joinConquest(Session& session); ///< takes part in a war until it is over

} // namespace Sports
