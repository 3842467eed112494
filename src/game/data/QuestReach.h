#pragma once

#include <string>

#include "game/data/bean/Quest.h"

/// The progress of a quest condition such as "reach level 10", computed by the client.
struct QuestReach {
    int reached = 0;
    bool met = false;
    bool shows_count = false; ///< whether screens show "3/10"; if not, they show "0/1" or "1/1"
    bool known = false;       ///< false if only the server can compute the progress

    static QuestReach of(const Quest::Condition& condition);
};
