#pragma once

#include <string>

#include "game/data/bean/Guild.h"

/// When a member of the guild has played last, as all screens tell it.
struct LastSeen {
    explicit LastSeen(const GuildMember& member);

    std::string text;
    bool is_absent = false; ///< a master who has been away for three days: somebody else may take his place

    unsigned color() const { return is_absent ? 0xc60000 : 0xffffff; }
};
