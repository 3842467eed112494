#pragma once

#include "lib/RemainTimer.h"

/// Data that the client requests again when it may be outdated, mostly at the end of a countdown. `logic/Fresh.cpp`
/// contains the requests.
enum class Fresh {
    Player,
    Day, ///< the server's new day, with new quests
    Prices,
    Trainers,
    Forge,
    Alarm,
    Events,
    Draws,
    Friends,
    GuildPlayer,
    GuildMembers,
    Raid,
    RaidPlayer,
    GuildConquest,
    GuildConquestWar,
    Conquest,
    ConquestWar
};

void askFor(Fresh what);

inline void askAtEnd(RemainTimer& countdown, Fresh what)
{
    countdown.complete.register_([what] { askFor(what); });
}
