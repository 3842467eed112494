#pragma once

#include <string>

#include "game/data/bean/Quest.h"

/// The progress of a quest condition that depends only on the player's state, so that the client can compute it.
struct QuestReach {
    int reached = 0;
    bool met = false;
    bool shows_count = false; ///< whether screens show the count; if not, they show 0 or 1
    bool known = false;       ///< whether the client can compute the progress

    static QuestReach of(const Quest::Condition& condition);
};
