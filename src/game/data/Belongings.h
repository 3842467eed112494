#pragma once

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "game/data/Gains.h"

/// What the player has, counted, and how he has arranged it. What an action costs, brings or changes shows in it; what
/// time alone does, doesn't.
class Belongings {
public:
    static Belongings now();

    bool haveChangedSince(const Belongings& before) const;
    bool wereTradedSince(const Belongings& before) const; ///< something was paid or won
    Gains gainsSince(const Belongings& before) const;

private:
    std::map<std::string, int> things_;   ///< by the letters and ids that codes of rewards have
    std::array<int, 5> points_{};         ///< for battles and for gifts
    std::array<int, 6> summoned_{};       ///< heroes who wait at the temple
    std::set<std::vector<int>> arranged_; ///< who wears what and trains, which runes are set, what friends have got
    std::string name_;
    int guild_ = 0, level_ = 0;
};
