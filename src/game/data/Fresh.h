#pragma once

#include "lib/RemainTimer.h"

/// What the server is asked for when a countdown of its record has ended. `logic/Fresh.cpp` has the requests.
enum class Fresh {
    Player,
    Day, ///< the server's, which brings new quests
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
