#pragma once

#include "State.h"
#include "platform/Clip.h"
#include "platform/Leaves.h"
#include "platform/TextField.h"

namespace cq {

/// A card that shows the state and the place of one of the player's heroes.
class HeroCard : public Clip {
public:
    using Clip::Clip;

    void show(const Hero& hero);
    void frame(const State& state, const Hero& hero, int goal, double seconds, bool is_chosen);

private:
    Panel &look = part("look"), &slot = part("slot"), &veil = part("veil");
    Bitmap& img = part("img");
    Area& life = part("life");
    TextField &text_name = part("text_name"), &text_where = part("text_where"), &text_back = part("text_back");
    int health_ = 0, ///< the hero's health in the last frame
        hurt_ = 0;   ///< frames for which the card still shows that the hero was hurt
};

} // namespace cq
