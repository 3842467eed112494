/*
 * Fills a hero's card: `show` sets the parts that stay the same, then `frame` updates health,
 * destination and countdown, but only while `show` has left the card visible.
 */
#include "HeroCard.h"

#include <algorithm>
#include <cmath>

#include "Words.h"
#include "game/common/data/ImageResource.h"
#include "platform/Classes.h"

namespace cq {

const Announce<HeroCard> announced("game.cq.HeroCard");

void HeroCard::show(const Hero& hero)
{
    visible = hero.isThere();
    if (!visible) return;
    slot.setLook("slot-" + std::to_string(std::clamp(hero.model->grade, 1, 6)));
    text_name.setText(hero.model->name);
    ImageResource::show(img, "images", hero.model->image + "_frame", "png");
}

void HeroCard::frame(const State& state, const Hero& hero, int goal, double seconds, bool is_chosen)
{
    if (!visible) return;
    // `goal` may be a wish the server hasn't confirmed, so the arrow appears right after the
    // player's tap.
    const bool has_fallen = hero.hasFallen(), walks = hero.next != nobody || goal != hero.place;
    constexpr int winces = 8; // frames for which the card shows that the hero was hurt
    // Needs the old `health_`, so it precedes the update; each further loss restarts the count at
    // 8.
    hurt_ = hero.health < health_ ? winces : std::max(0, hurt_ - 1);
    health_ = hero.health;
    look.setLook(has_fallen ? "cq-card-fallen" : is_chosen ? "cq-card-chosen" : hurt_ > 0 ? "cq-card-hurt" : "cq-card");
    veil.visible = text_back.visible = has_fallen;
    life.scale_x = hero.health / 100.0;
    const Place& place = state.land_places[goal];
    text_where.setText(has_fallen ? textOf("UI_CQ_FALLEN") : (walks ? "→ " : "") + nameOf(state, place));
    // Rounds up, so 3.2 seconds shows 4, and stays at 1 until the hero is back.
    if (has_fallen) text_back.setText(std::to_string(std::max(1, int(std::ceil(hero.backIn(seconds))))));
}

} // namespace cq
