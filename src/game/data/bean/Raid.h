#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/data/bean/BattlePlayer.h"
#include "game/data/model/RankTier.h"
#include "lib/Bean.h"
#include "lib/RemainTimer.h"

/// An attack on the boss.
struct RaidLog : Bean<RaidLog> {
    std::string name;
    std::int64_t point = 0;
    double time = 0;

    static constexpr auto nodes = fields<&RaidLog::name, &RaidLog::point, &RaidLog::time>();
};

/// The boss raid: its schedule, its boss, its rankings. Answers update the existing object, so that screens can watch
/// its countdowns.
struct Raid {
    using Ranking = std::map<int, std::shared_ptr<BattlePlayer>>; ///< the best five players or guilds, by rank

    int id = 0;                           ///< 0 if there is no raid
    std::string raid_rank_view, result;   ///< `result` has a digit for each day of the raid: 1 if won, 9 if lost
    std::string occur_days;               ///< the days of the month with a raid, such as "5,12,19"
    std::map<int, int> day_map;           ///< position of each day in `occur_days`, starting with 1
    int last_day = 0, month = 0, seq = 0; ///< `month`: 0 is January
    int answers = 0;                      ///< how often the server has sent the raid

    std::string event_type; ///< "none", "boss", "boss_end", "reward"; empty until the first answer
    std::string event_notice;
    int boss_id = 0, boss_level = 0;
    std::int64_t boss_power = 0;
    std::string event_rank_view;
    std::int64_t event_hp = 0, event_hp_max = 0;

    std::string next_type;

    Ranking rank_all, ///< players by their total damage in the month
        rank_one,     ///< players by the damage of their best battle in this raid
        rank_guild;
    std::vector<RaidLog> log_list;
    int log_new_count = 0; ///< number of attacks that were new in the last answer

    RemainTimer update_remain, retry_update;

    /// The state of the raid as screens show it.
    enum Status { Idle, Preparing, Running, Failed, Succeeded };

    Raid();
    void setData(const Element& raid);
    void clear(); ///< called if an answer contains no raid
    Status chk_progress() const;
    bool isBossAlive() const { return event_hp > 0; }
    int getCurHpPercent() const; ///< at least 1 while the boss is alive
    bool getRaidStart() const { return id > 0 && !event_type.empty() && event_type != "none"; }

private:
    void readEvent(const Element& event);
    void readNext(const Element& next);
    void readLog(const Element& log_list);
};

/// The player's points, damage, ranks and rewards in the raid.
struct PlayerRaid : Bean<PlayerRaid> {
    int rp = 0, max_rp = 0, rp_medal_cost = 0;
    std::int64_t point = 0;     ///< the player's damage in this month
    std::int64_t point_one = 0; ///< the player's damage in their best battle of this raid
    int rank = 0, rank_one = 0;
    int reward = 0;     ///< above 0 if the player can claim a reward for the month
    int reward_one = 0; ///< above 0 if the player can claim a reward for the last raid
    RemainTimer rp_update_remain, delayup_remain;

    static constexpr auto nodes =
        fields<&PlayerRaid::rp, &PlayerRaid::max_rp, &PlayerRaid::rp_medal_cost, &PlayerRaid::point,
               &PlayerRaid::point_one, &PlayerRaid::rank, &PlayerRaid::rank_one, &PlayerRaid::reward,
               &PlayerRaid::reward_one, &PlayerRaid::rp_update_remain, &PlayerRaid::delayup_remain>();

    PlayerRaid();
};

/// The reward for a range of ranks, in the raid or in a defence event.
struct RaidRewardModel : Bean<RaidRewardModel>, RankTier {
    int reward_id = 0, event_id = 0;

    static constexpr auto nodes =
        fields<&RaidRewardModel::reward_id, &RaidRewardModel::rank_start, &RaidRewardModel::rank_end,
               &RaidRewardModel::name, &RaidRewardModel::reward, &RaidRewardModel::reward_grade,
               &RaidRewardModel::reward_desc, &RaidRewardModel::event_id>();
};
