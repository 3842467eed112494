#pragma once

#include <map>
#include <memory>
#include <vector>

#include "Log.h"
#include "Ranks.h"
#include "platform/Container.h"

namespace squads {

/// Shows skills: their names above the casters, and the same animations as in the defence battle.
class Casts {
public:
    Casts(Container& pictures, Container& names) : pictures_(pictures), names_(names) {}

    void show(const Log& log, const Ranks& ranks); ///< begins to show a battle; keeps pointers into `log`
    void passTo(double frame);

private:
    /// An animation of a skill. It begins some frames before the skill hits, so that the player sees the hit at the
    /// right moment.
    struct Strike {
        double begins;
        int image;
        Point at;
        double size;
        std::shared_ptr<Clip> clip; ///< null until the animation begins
    };

    /// The name of a skill, shown above the caster.
    struct Call {
        double begins;
        const HeroModel::Skill* skill;
        Point at;
        bool is_great; ///< whether this is the hero's third skill, which is cast once per battle
        std::shared_ptr<Clip> clip;
    };

    void addStrikes(const Log& log, const Ranks& ranks, std::size_t cast);

    Container &pictures_, &names_;
    std::vector<Strike> strikes_;
    std::vector<Call> calls_;
};

} // namespace squads
