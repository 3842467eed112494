/*
 * Fills a skill button once per tower with show() and refreshes it with frame(), which reads the
 * battle and changes nothing in it.
 */
#include "SkillSlot.h"

#include "game/common/data/ImageResource.h"
#include "platform/Classes.h"
#include "platform/Stage.h"

const Announce<SkillSlot> announced("game.play3.SkillSlot");

void SkillSlot::show(const defence::Tower& tower)
{
    visible = tower.skill;
    if (!visible) return;
    ImageResource::show(img, "images", tower.hero.skill_image, "png");
    ImageResource::show(face, "images", tower.hero.image, "png");
    text_cost.setText(std::to_string(tower.skill->cost));
}

void SkillSlot::frame(const defence::Battle& battle, int number, bool chosen)
{
    const defence::Tower& tower = battle.towers()[number];
    const bool can_cast = battle.canCast(number);
    // Rounds up, so that the display never reads 0 during a rest: at 24 frames per second, 25
    // frames give (25 + 23) / 24 = 2.
    const int seconds = (tower.rests + Stage::frames_per_second - 1) / Stage::frames_per_second;
    text_rest.setText(seconds > 0 && !can_cast ? std::to_string(seconds) : "");
    lacks.visible = !can_cast;
    ready.visible = can_cast && !chosen;
    chosen_frame.visible = chosen;
}
