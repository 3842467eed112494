#pragma once

#include <map>
#include <memory>

#include "platform/Clip.h"
#include "rules/Battle.h"

namespace defence {

/// The pictures of skills under way, and their sounds. Each picture is an art file, skills/7.xml, with the place that
/// it strikes at 0 0; it stands at the frame that the battle has reached.
class SkillEffects {
public:
    struct Picture {
        int layer; ///< 1 stands among the figures, 2 above them
        std::shared_ptr<Clip> clip;
    };

    void clear() { playing_.clear(); }
    void frame(const Battle& battle);

    const std::map<int, Picture>& all() const { return playing_; } ///< by the numbers of their strikes

private:
    std::map<int, Picture> playing_;
};

} // namespace defence
