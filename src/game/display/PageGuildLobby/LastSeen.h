#pragma once

#include <string>

#include "game/data/bean/Guild.h"

/// The time since a guild member's last login, as text.
struct LastSeen {
    explicit LastSeen(const GuildMember& member);

    std::string text;
    /// Whether the member is the guild's master and has been away for three days. The vice master can then take over.
    bool is_absent = false;

    unsigned color() const { return is_absent ? 0xc60000 : 0xffffff; }
};
