#pragma once

#include <array>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "game/data/Gains.h"

/// A snapshot of what the player owns. Two snapshots show what an action has cost, brought or changed. Points that come
/// back over time don't count as a change.
class Belongings {
public:
    static Belongings now();

    bool haveChangedSince(const Belongings& before) const;
    bool wereTradedSince(const Belongings& before) const; ///< whether anything was paid or won

    /// Returns whether the player seems to have won a battle: every victory changes the player's silver, medals or
    /// experience.
    bool haveWonSince(const Belongings& before) const;

    Gains gainsSince(const Belongings& before) const;

private:
    int countOf(const std::string& thing) const; ///< `thing` is a key of `things_`

    std::map<std::string, int> things_;   ///< counts by letter and id: "i12" is item 12
    std::array<int, 5> points_{};         ///< points for battles and gifts; the login doesn't contain raid points
    std::array<int, 6> summoned_{};       ///< ids of the heroes that were summoned, but not hired yet
    std::set<std::vector<int>> arranged_; ///< other data that actions change, such as a hero's equipment
    std::string name_;
    int guild_ = 0, level_ = 0;
};
