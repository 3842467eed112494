#pragma once

#include <string>

#include "game/data/bean/Guild.h"

/// The time since a guild member's last login, as text.
struct LastSeen {
    explicit LastSeen(const GuildMember& member);

    std::string text;
    bool is_absent = false; ///< whether a master has been away for three days, so that another member can take over

    unsigned color() const { return is_absent ? 0xc60000 : 0xffffff; }
};
