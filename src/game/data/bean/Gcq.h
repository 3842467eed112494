#pragma once

#include <map>
#include <string>

#include "game/data/model/RankTier.h"
#include "lib/Bean.h"
#include "lib/RemainTimer.h"

/// A conquest of guilds or of single players, and its schedule.
struct GcqMainModel : Bean<GcqMainModel> {
    enum class StateView {
        Closed = -1,
        Soon = 2, ///< opens within two hours
        Open = 5,
        Rewards = 10 ///< over; players can claim their rewards
    };

    std::string name;
    int id = 0, max_slot = 0;

    static constexpr auto nodes = fields<&GcqMainModel::name, &GcqMainModel::id, &GcqMainModel::max_slot>();

    int next_remain = 0; ///< seconds until the next conquest; -1 while one is running, -10 while rewards can be claimed
    double next_start = 0, next_end = 0;
    std::string day_name, day_start, day_end;
    RemainTimer next_remain_updater;
    RemainTimer ing_remain; ///< until the running conquest ends

    // For the calendar of the guilds' conquest
    std::string occur_days; ///< the days of the month with a conquest, such as "5,12,19"
    std::map<int, int> day_map;
    int last_day = 0, month = 0;

    void setData(const Element& gcq_main);

    StateView getStateView() const;
};

/// A guild that waits for a war in the conquest.
struct WarSlot : Bean<WarSlot> {
    std::string name;
    int grade = 0; ///< the guild's grade; 0 if no guild waits in this slot

    static constexpr auto nodes = fields<&WarSlot::name, &WarSlot::grade>();
};

/// A player who waits for a war in the conquest.
struct Gcq3Player : Bean<Gcq3Player> {
    std::string name;
    int level = 0;

    static constexpr auto nodes = fields<&Gcq3Player::name, &Gcq3Player::level>();
};

/// The reward for a range of ranks in a conquest.
struct GcqRewardModel : Bean<GcqRewardModel>, RankTier {
    int gcq_id = 0, idx = 0;

    static constexpr auto nodes = fields<&GcqRewardModel::gcq_id, &GcqRewardModel::idx, &GcqRewardModel::rank_start,
                                         &GcqRewardModel::rank_end, &GcqRewardModel::name, &GcqRewardModel::reward,
                                         &GcqRewardModel::reward_grade, &GcqRewardModel::reward_desc>();
};

/// How often the player has joined a personal conquest today, and the limit.
struct PlayerGcq : Bean<PlayerGcq> {
    int player_id = 0, cq3_join = 0, cq3_join_max = 0;

    static constexpr auto nodes = fields<&PlayerGcq::player_id, &PlayerGcq::cq3_join, &PlayerGcq::cq3_join_max>();
};
