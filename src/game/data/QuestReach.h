#pragma once

#include <string>

#include "game/data/bean/Quest.h"

/// A condition that the client can judge by the player's own state: how far it has come, and whether it is met.
struct QuestReach {
    int reached = 0;
    bool met = false;
    bool shows_count = false; ///< the player sees the count itself, else only whether it is met
    bool known = false;       ///< there is a rule for the condition

    static QuestReach of(const Quest::Condition& condition);
};
