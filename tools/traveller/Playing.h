#pragma once

#include <array>
#include <functional>

#include "rules/Battle.h"

// Battles that play by themselves, many times, and how they end on average.

using Hand = std::function<void(defence::Battle&)>; ///< does in each frame what a player would

void leaveIt(defence::Battle& battle);  ///< to the towers
void castAll(defence::Battle& battle);  ///< whatever can be cast, at once
void castLate(defence::Battle& battle); ///< the same, but he looks there only now and then
void castWell(defence::Battle& battle); ///< where it harms most, and when it is worth it

inline const std::array<Hand, 3> hands = {leaveIt, castAll, castWell};

struct Result {
    double victories = 0, stars = 0, lives = 0, seconds = 0; ///< of each battle, on average
};

Result play(const defence::Models& models, const defence::Battle::Documents& documents, const Hand& hand,
            unsigned battles, unsigned first_seed = 0);

/// How strong the enemies of a battle must be to take so many lives, if that is between `weak` and `strong`. Each takes
/// those that it costs in the first place of the campaign.
double strengthOf(const defence::Models& models, defence::Battle::Documents documents, const Hand& hand, double lives,
                  double weak, double strong);
