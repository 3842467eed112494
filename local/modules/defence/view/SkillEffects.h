#pragma once

#include <map>
#include <memory>

#include "platform/Clip.h"
#include "rules/Battle.h"

namespace defence {

/// The animations and sounds of skills. Each animation is an art file such as skills/7.xml, in which the target is at
/// 0 0. When the battle pauses, the animations pause, too.
class SkillEffects {
public:
    struct Picture {
        int layer; ///< 1: among the figures, 2: above them
        std::shared_ptr<Clip> clip;
    };

    void clear() { playing_.clear(); }
    void frame(const Battle& battle);

    /// Returns the current animations, by `Skills::Strike::number`.
    const std::map<int, Picture>& all() const { return playing_; }

private:
    std::map<int, Picture> playing_;
};

} // namespace defence
