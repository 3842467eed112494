#pragma once

#include <string>

/// The reward for a range of ranks.
struct RankTier {
    int rank_start = 0, rank_end = 0; ///< `rank_end` is -1 if the range has no end
    std::string name, reward;
    int reward_grade = 0;
    std::string reward_desc;

    bool checkRank(int rank) const { return rank >= rank_start && (rank_end == -1 || rank <= rank_end); }
};
