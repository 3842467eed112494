#pragma once

#include <functional>
#include <string>

#include "rules/Battle.h"

// Battles that play by themselves, many times, and how they end on average.

using Hand = std::function<void(defence::Battle&)>; ///< does in each frame what a player would

void leaveIt(defence::Battle& battle);  ///< to the towers
void castAll(defence::Battle& battle);  ///< whatever can be cast, at once
void castWell(defence::Battle& battle); ///< where it harms most, and when it is worth it

struct Result {
    double stars = 0, lives = 0, seconds = 0;
};

Result play(const defence::Models& models, const defence::Battle::Documents& documents, const Hand& hand,
            unsigned battles);

/// How strong the enemies of these waves must be to take half of the lives, if that is between `weak` and `strong`.
double strengthOf(const defence::Models& models, defence::Battle::Documents documents, const std::string& waves,
                  const Hand& hand, double weak, double strong);

/// How much each monster adds to a battle, which plays in these places.
void measureMonsters(const defence::Models& models, const std::vector<defence::Battle::Documents>& places);

void measureSquads(); ///< whether their power tells who wins

/// How somebody fares in the arena who has come so far in the campaign: a player before each of its battles.
void measureArena(const std::vector<class Traveller>& journey);
