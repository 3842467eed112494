#pragma once

#include "lib/RemainTimer.h"

/// Data that the client requests again when it may be outdated, mostly at the end of a countdown. `logic/Refresh.cpp`
/// contains the requests.
enum class Refresh {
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
    PlayerConquest,
    PlayerConquestWar
};

void refresh(Refresh what);

inline void refreshAtEnd(RemainTimer& countdown, Refresh what)
{
    countdown.complete.register_([what] { refresh(what); });
}
