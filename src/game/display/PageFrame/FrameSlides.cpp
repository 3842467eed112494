/*
 * Moves a fixed set of the frame's parts between two positions that the constructor works out
 * once: where each part stood then, and that point plus its offset from `rows`. `hide` and `show`
 * both go through `move`, and a timer delays the change of `shown_` until the slide out is over.
 */
#include "game/display/PageFrame/FrameSlides.h"

#include "platform/Animation.h"

namespace {

constexpr double seconds = 0.5, faint = 0.7;

struct Row {
    const char* part;
    Point away; ///< how far the part moves to leave the screen
};

constexpr double side = 260, top = 220, bottom = 300;

const Row rows[] = {
    {"instInf", {0, bottom}},   {"insEventFirst", {0, bottom}}, {"btn_mission", {-side, 0}},
    {"insWorld", {-side, 0}},   {"btn_dictionary", {-side, 0}}, {"instSoc", {-side, 0}},
    {"instFriend", {-side, 0}}, {"instBufClip", {0, -top}},     {"btn_option", {side, 0}},
    {"btn_achieve", {side, 0}}, {"btn_more_game", {side, 0}},   {"btn_rank", {side, 0}},
    {"insPost", {side, 0}},     {"btn_noble", {side, 0}},       {"btn_gold_ostrel", {side, 0}},
    {"instPremium", {0, -top}}, {"insGoldenIcon", {0, -top}},   {"instToast", {0, -top}},
    {"instHUD", {0, -top}},     {"instAlarm", {0, -top}},
};

} // namespace

FrameSlides::FrameSlides(const Clip& frame)
{
    for (const Row& row : rows) {
        DisplayObject& part = frame.part(row.part);
        // The current position becomes the home position, so the parts must not be displaced yet
        // when this object is created.
        slides_.push_back({&part, {part.x, part.y}, {part.x + row.away.x, part.y + row.away.y}});
    }
}

void FrameSlides::hide()
{
    if (hidden_.pending()) return; // otherwise, a second tap would start the slide again
    move(true);
    hidden_ = Clock::after(seconds * 1000, [this] { shown_ = false; });
}

void FrameSlides::show()
{
    // Without this, a timer still running from `hide` would set `shown_` to false after the menus
    // are back.
    hidden_.cancel();
    shown_ = true;
    move(false);
}

void FrameSlides::move(bool away)
{
    for (const Slide& slide : slides_) {
        // Each slide begins at its fixed start, even if the part is halfway through another one.
        const Point &from = away ? slide.home : slide.away, &to = away ? slide.away : slide.home;
        slide.part->x = from.x;
        slide.part->y = from.y;
        slide.part->alpha = faint;
        animate(*slide.part, {.x = to.x, .y = to.y, .alpha = away ? 0 : 1}, seconds);
    }
}
