// The rewards of the VIP levels in VipModelList.xml: one for reaching a level, and one each day.

#include "Actions.h"
#include "Tables.h"

namespace {

// Gives each reward once and records that it was taken. The daily reward uses a flag that is
// cleared here, while the rewards for reaching a level use the text `vip_reward`, with one
// character for each level: '1' means taken.
const Actions vip{
    {"vip/doGetDailyReward",
     [](Turn& turn) {
         const Record player = turn.the("player"), level = Tables::find("VipModelList", "level", player["vip"]);
         turn.need(player["enable_vip_daily_reward"] > 0 && !level["reward_daily"].text().empty(),
                   "already_get_reward");
         player["enable_vip_daily_reward"] = 0;
         turn.give(level["reward_daily"].text());
     }},
    {"vip/doGetVipReward",
     [](Turn& turn) {
         const Record player = turn.the("player");
         const int level = turn.number("vip_level");
         std::string taken = player["vip_reward"].text();
         // Pads the text up to the player's VIP level: "1" becomes "100" at level 3. Together with
         // the range check, this keeps `level - 1` inside the text.
         taken.resize(std::max(int(taken.size()), int(player["vip"])), '0');
         turn.need(level >= 1 && level <= player["vip"], "not_enough_vip_level");
         turn.need(taken[level - 1] == '0', "already_get_reward");
         taken[level - 1] = '1';
         player["vip_reward"] = taken;
         turn.give(Tables::find("VipModelList", "level", level)["reward_reach"].text());
     }},
};

} // namespace
