/*
 * Moves `mc` under a mask while the pointer is dragged. `init` builds the parts, and `resize`
 * works out how far the content may go and how the bar follows. A press then starts listening on
 * the stage, each move shifts content and bar, and the release ends it.
 */
#include "game/control/ScrollObject.h"

#include "game/display/Config.h"
#include "platform/Stage.h"

namespace {

constexpr double bar_width = 12, bar_outline = 2, bar_from_right = 7;

} // namespace

void ScrollObject::setNewBarPos(int top, int track)
{
    new_bar_y_min = top;
    new_bar_y_max = track;
}

void ScrollObject::init(double width, double height, bool noBar, Clip* barClip)
{
    view_width = width;
    view_height = height;
    no_bar = noBar;
    bar_mc = barClip;
    mask_mc = std::make_shared<Area>(width, height);
    mc->setMask(mask_mc);
    mc->on(On::Press, {this, &ScrollObject::press});
    bar = std::make_shared<Panel>("scroll-thumb", bar_width, height);
    bar->x = width - bar_from_right;
    bar->alpha = 0;
    bar->ignorePointer();
    ground = std::make_shared<Area>(0, 0);
    add(mc);
    add(bar);
    add(mask_mc);
}

// With a view of 300 and content of 600, `min_mc_y` is -300 and the thin bar is 300 * 300 / 600 +
// 2 = 152 long. The ratio 148 / 300 then brings the bar to y 148 at the end, where it touches the
// bottom.
void ScrollObject::resize(int extra, int fixedHeight)
{
    const int height = fixedHeight > 0 ? fixedHeight : int(mc->height() + extra);
    min_mc_y = view_height - height;
    no_scroll = min_mc_y >= 0;
    double bar_length = 0, way = view_height;
    if (bar_mc) {
        bar_length = bar_mc->height();
        way = new_bar_y_max;
        bar_mc->y = new_bar_y_min;
    } else if (!no_bar && height > 0) {
        bar_length = view_height * view_height / height + bar_outline;
        bar->resize(bar_width, bar_length);
        bar->alpha = 0;
    }
    // Testing `no_scroll` first also avoids a division by zero when content and view are equally
    // high.
    bar_ratio = no_scroll ? 0 : (way - bar_length) / (height - view_height);
    if (!no_scroll && mc->y < min_mc_y) mc->y = min_mc_y;
}

void ScrollObject::fillBack()
{
    // The ground is taken out before measuring, otherwise its old size would keep the bounds from
    // shrinking.
    mc->remove(*ground);
    const Rect covered = mc->bounds();
    ground->resize({0, 0, covered.width, covered.height});
    mc->addAt(ground, 0);
}

void ScrollObject::gotoTop(bool reset)
{
    mc->y = 0;
    if (reset) is_moved = false;
}

void ScrollObject::press()
{
    // Reset before the early return, so taps also count when the content fits.
    is_moved = false;
    if (no_scroll) return;
    start_stage_y = Stage::pointer().y;
    start_mc_y = mc->y;
    moves = Listening(Stage::root(), On::Move, {this, &ScrollObject::move});
    releases = Listening(Stage::root(), On::Release, {this, &ScrollObject::release});
}

void ScrollObject::move()
{
    // Measured from the press, not from the previous move, so small steps add up to pass the
    // limit.
    const int way = int(Stage::pointer().y - start_stage_y);
    if (std::abs(way) <= Config::SCROLL_MOVE_LIMIT) return;
    is_moved = true;
    Stage::drag();
    // The clamp needs a negative `min_mc_y`, which holds because `press` returns early when the
    // content fits.
    mc->y = std::clamp(start_mc_y + way, min_mc_y, 0.0);
    placeBar();
    if (moveFunction) moveFunction(mc->y, mc->height());
}

void ScrollObject::placeBar()
{
    const double way = -mc->y * bar_ratio;
    if (bar_mc) {
        bar_mc->y = way + new_bar_y_min;
    } else if (!no_bar) {
        bar->alpha = 1;
        bar->y = way;
    }
}

void ScrollObject::release()
{
    moves.stop();
    releases.stop();
    bar->alpha = 0;
}
