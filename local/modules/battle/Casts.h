#pragma once

#include <map>
#include <memory>
#include <vector>

#include "Log.h"
#include "Ranks.h"
#include "platform/Container.h"

namespace squads {

/// The skills under way: who casts what, and the same pictures of it that the defence shows.
class Casts {
public:
    Casts(Container& pictures, Container& names) : pictures_(pictures), names_(names) {}

    void show(const Log& log, const Ranks& ranks); ///< the log must stay
    void passTo(double frame);

private:
    /// A picture that strikes its place when the log says so.
    struct Strike {
        double begins;
        int image;
        Point at;
        double size;
        std::shared_ptr<Clip> clip; ///< while it plays
    };

    /// The skill's name above who casts it.
    struct Call {
        double begins;
        const HeroModel::Skill* skill;
        Point at;
        bool is_great; ///< the third skill, which comes once
        std::shared_ptr<Clip> clip;
    };

    void addStrikes(const Log& log, const Ranks& ranks, std::size_t cast);

    Container &pictures_, &names_;
    std::vector<Strike> strikes_;
    std::vector<Call> calls_;
};

} // namespace squads
