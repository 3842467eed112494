#pragma once

#include <map>
#include <memory>

#include "platform/Clip.h"
#include "rules/Battle.h"

namespace defence {

/// Plays the pictures of skills, on the ground or above the enemies, and their sounds. Each picture is an art file,
/// "game/play3/skill/7.xml", with the place that it strikes at 0 0; it stands at the frame that the battle has reached.
class SkillEffects {
public:
    explicit SkillEffects(int layer) : layer_(layer) {}

    Container& where() { return *where_; }
    void clear();
    void frame(const Battle& battle);

private:
    int layer_;
    std::shared_ptr<Container> where_ = std::make_shared<Container>();
    std::map<int, std::shared_ptr<Clip>> playing_; ///< by the numbers of their strikes
};

} // namespace defence
