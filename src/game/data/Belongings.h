#pragma once

#include <array>
#include <map>
#include <string>

#include "game/data/Gains.h"

/// What the player has, counted. What an action costs or brings shows in it; what time alone brings doesn't.
class Belongings {
public:
    static Belongings now();

    bool haveChangedSince(const Belongings& before) const;
    bool wereTradedSince(const Belongings& before) const; ///< something was paid or won
    Gains gainsSince(const Belongings& before) const;

private:
    std::map<std::string, int> things_; ///< by the letters and ids that codes of rewards have
    std::array<int, 3> points_{};       ///< for battles
    std::array<int, 6> summoned_{};     ///< heroes who wait at the temple
    std::string name_;
    int guild_ = 0, level_ = 0;
};
