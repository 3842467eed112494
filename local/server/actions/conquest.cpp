// The conquests. This world holds none yet: their schedules and rankings are empty.

#include "Actions.h"
#include "Guilds.h"

namespace {

const Actions conquest{
    {"cq/GcqInfo", [](Turn& turn) { turn.answer("gcq_main_list", Records()); }},
    {"gcq3/Gcq3Info", [](Turn& turn) { turn.answer("gcq3_main_list", Records()); }},
    {"cq/CQAddInfo",
     [](Turn& turn) {
         turn.answer("rank_list", Records());
         turn.answer(Guilds::own(turn.world));
     }},
    {"cq/RankGcqList", [](Turn& turn) { turn.answer("rank_list", Records()); }},
    {"cq/RankGuildList", [](Turn& turn) { turn.answer("rank_list", Records()); }},
    {"cq/getCqReward", [](Turn& turn) { turn.refuse("no_reward_cond"); }},
};

} // namespace
