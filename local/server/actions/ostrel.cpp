// Rewards of the streaming platform. Players get the platform's currency once for installing the game, and then once a
// day. Guilds get buffs.

#include "Actions.h"
#include "Guilds.h"

namespace {

/// Returns an action that gives `velloc` units of the platform's currency. `taken` is the name of a field that is 1 if
/// the player has already received them.
Actions::Action gives(const char* taken, int velloc)
{
    return [=](Turn& turn) {
        const Record player = turn.the("player");
        turn.answer("velloc", player[taken] == 0 ? velloc : 0);
        player[taken] = 1;
    };
}

const Actions ostrel{
    {"ostrel/doVellocIns", gives("velloc_installed", 50)},
    {"ostrel/doVellocExe", Actions::DailyReward, gives("velloc_today", 10)},
    {"ostrel/doBuf",
     [](Turn& turn) {
         constexpr int hour = 3600;

         const Record guild = Guilds::own(turn.world);
         turn.need(bool(guild), "not_guild_member");
         turn.need(guild["buf_remain"].isOver(), "already_buf_progress");
         turn.need(guild["buf_count"] > 0, "not_enough_buf_count");
         guild["buf_count"] -= 1;
         guild["buf_type"] = turn.number("buf_id");
         guild["buf_remain"].countDown(hour);
         turn.answer(guild);
     }},
};

} // namespace
