#pragma once

#include "Session.h"

/// What players do with what they have. Each function does all that can be done now.
namespace Household {

void keep(Session& session); ///< everything, in a good order
void claimQuests(Session& session);
void buy(Session& session, const std::string& product); ///< with real money: "premium1"
bool mayGrow(const Session& session, int hero_id);      ///< he is new, or a mark more makes him stronger

void bearAgain(Session& session); ///< all rebirths that are possible

void takeStars(Session& session, int section_id); ///< what a place gives for them

std::vector<int> team(const Session& session); ///< the eight who defend, the strongest first
std::string lineOf(int hero_id);               ///< which of his two towers he builds
void deploy(Session& session, int section_id); ///< the team, at this place
std::string wish(const Session& session);      ///< what would still make the team stronger, the greatest first

// What keep() does

void collect(Session& session); ///< taxes, daily rewards, mails
void open(Session& session);    ///< chests, stars, shards and echoes
void trade(Session& session);   ///< medals of the leagues, points of friends, gold
void callHeroes(Session& session);
void endTrainings(Session& session);
void teach(Session& session);
void forge(Session& session);

} // namespace Household

/// Whom he fights besides: the arena, the dungeon, the raid.
namespace Sports {

void play(Session& session);
void joinConquest(Session& session); ///< that of teams, until it is over

} // namespace Sports
