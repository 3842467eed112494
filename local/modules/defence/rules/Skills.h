#pragma once

#include <vector>

#include "Enemies.h"

namespace defence {

/// The effects of skills that have been cast.
class Skills {
public:
    struct Strike {
        const Effect* effect;
        Point at;
        double atk;
        int age;    ///< in frames; below 1 until the effect begins
        int number; ///< unique in this battle
    };

    void cast(const SkillKind& skill, Point at, double atk);
    int frame(Enemies& enemies); ///< advances all effects by a frame; returns the number of hits

    const std::vector<Strike>& all() const { return all_; }

private:
    std::vector<Strike> all_;
    int begun_ = 0;
};

} // namespace defence
