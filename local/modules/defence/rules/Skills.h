#pragma once

#include <vector>

#include "Enemies.h"

namespace defence {

/// What heroes' skills do to the field: effects under way.
class Skills {
public:
    struct Strike {
        const Effect* effect;
        Point at;
        double atk;
        int age;    ///< frames since it began; below 1: it hasn't yet
        int number; ///< of its own
    };

    void cast(const SkillKind& skill, Point at, double atk);
    int frame(Enemies& enemies); ///< returns how many hits it has done

    const std::vector<Strike>& all() const { return all_; }

private:
    std::vector<Strike> all_;
    int begun_ = 0;
};

} // namespace defence
