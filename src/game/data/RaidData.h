#pragma once

#include "game/data/bean/Raid.h"

/// The boss raid, and the player's points and rewards in it.
class RaidData {
public:
    static Raid raid;
    static PlayerRaid player_raid;

    static void updateRaid(const Element& answer);
    static void updateRaidPlayer(const Element& answer);

    static const std::vector<RaidLog>& getLogList() { return raid.log_list; }
    static std::shared_ptr<BattlePlayer> getRankerByAll(int rank);
    static std::shared_ptr<BattlePlayer> getRankerByOne(int rank);
    static std::shared_ptr<BattlePlayer> getRankerByGuild(int rank);
    static Raid::Status getStatus() { return raid.chk_progress(); }
    static bool getRaidStart() { return raid.getRaidStart(); }
    static int getBossHp() { return raid.getCurHpPercent(); }
    static bool IsBeRewardNormalBossRaid() { return player_raid.reward_one > 0; }
    static bool IsBeRewardSpecialBossRaid() { return player_raid.reward > 0; }

    static void initModel(const Element& answer);
    /// `reward_id` is 1 for the rewards of a single raid, and 2 for the rewards of a month.
    static std::vector<std::shared_ptr<const RaidRewardModel>> getRewardList(int reward_id);
};
