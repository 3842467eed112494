#pragma once

#include "lib/RemainTimer.h"

/// What the server is asked for when the client's records have grown old, mostly at the end of a countdown.
/// `logic/Fresh.cpp` has the requests.
enum class Fresh {
    Player,
    Day, ///< the server's, which brings new quests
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
