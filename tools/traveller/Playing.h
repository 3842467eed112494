#pragma once

#include <array>
#include <functional>

#include "rules/Battle.h"

// Simulates battles and returns average results.

using Caster = std::function<void(defence::Battle&)>; ///< simulates how a player casts skills; called after each frame

void leaveIt(defence::Battle& battle);  ///< casts nothing
void castAll(defence::Battle& battle);  ///< casts every skill as soon as possible
void castLate(defence::Battle& battle); ///< every three seconds, casts all skills that are ready
void castWell(defence::Battle& battle); ///< casts the most harmful skill, but only if it is worth its mana

inline const std::array<Caster, 3> casters = {leaveIt, castAll, castWell};

struct Result {
    double stars = 0, lives = 0, seconds = 0; ///< averages of all battles
};

Result play(const defence::Models& models, const defence::Battle::Documents& documents, const Caster& caster,
            unsigned battles, unsigned first_seed = 0);

/// Returns the strength, between `weak` and `strong`, at which the enemies of a battle take this many lives. Assumes
/// that a normal enemy takes only one life when it escapes.
double strengthOf(const defence::Models& models, defence::Battle::Documents documents, const Caster& caster,
                  double lives, double weak, double strong);
