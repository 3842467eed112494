#pragma once

#include <string>

/// What a range of ranks receives.
struct RankTier {
    int rank_start = 0, rank_end = 0; ///< an end of -1 leaves it open
    std::string name, reward;
    int reward_grade = 0;
    std::string reward_desc;

    bool checkRank(int rank) const { return rank >= rank_start && (rank_end == -1 || rank <= rank_end); }
};
