/*
 * Turns presses, moves and releases into taps, scrolling or page swipes. `follow()` feeds these
 * events to the virtual methods, and both kinds of scroller use `isTap()` to tell a tap from a
 * drag. `MapScroll` moves its content directly during the drag and starts an animation at the
 * release, while the page scroller only reports a direction.
 */
#include "game/display/Simple/DragScroll.h"

#include "game/Config.h"
#include "platform/Clock.h"
#include "platform/Stage.h"

namespace {

void call(const std::function<void()>& function)
{
    // Calls a copy, so the callback may clear or replace the original, for example through
    // `Destroy()`.
    if (const auto kept = function) kept();
}

} // namespace

void DragScroll::follow(DisplayObject& touched)
{
    presses_ = Listening(touched, On::Press, [this] {
        OnMouseDown();
        // Listens on the stage root, because the pointer may leave `touched` during the drag.
        moves_ = Listening(Stage::root(), On::Move, [this] { OnMouseMove(); });
        releases_ = Listening(Stage::root(), On::Release, [this] {
            moves_.stop();
            releases_.stop();
            OnMouseUp();
        });
    });
}

bool DragScroll::isTap(double distance)
{
    // Squaring ignores the direction, so the limit in `Config` is a squared distance.
    return distance * distance < Config::SCROLL_SENSITIVITY;
}

void DragScroll::suppressTap(double distance)
{
    if (!isTap(distance)) Stage::drag();
}

void MapScroll::Create(DisplayObject& content, std::function<void()> when_tapped)
{
    content_ = &content;
    when_tapped_ = std::move(when_tapped);
    // Needs `content_`, because `position()` refers to its coordinate.
    position() = 0;
}

void MapScroll::Destroy()
{
    glide_.stop();
    when_tapped_ = {};
    pressed_ = false;
}

double MapScroll::pointer() const
{
    return axis_ == Axis::X ? Stage::pointer().x : Stage::pointer().y;
}

double MapScroll::edge() const
{
    return axis_ == Axis::X ? Config::SCREEN_WIDTH - content_->width() : Config::SCREEN_HEIGHT - content_->height();
}

void MapScroll::setPosition(double to)
{
    // With a screen of 800 and content of 1000.5, the lowest position is -200. Content smaller
    // than the screen stays at 0.
    position() = std::min(std::max(to, std::trunc(edge())), 0.0);
}

void MapScroll::OnMouseDown()
{
    press_ = pointer();
    mTick = 0;
    if (pressed_) return;
    // Pauses the glide before reading the position, so the content stays where the finger caught
    // it.
    glide_.pause();
    origin_ = position();
    pressed_ = true;
}

void MapScroll::OnMouseMove()
{
    if (!pressed_) return;
    suppressTap(pointer() - press_);
    const double to = origin_ + pointer() - press_;
    // A drag may pull the content past either end by `SCROLL_MARGIN`; the release then glides it
    // back.
    position() = std::max(edge() - Config::SCROLL_MARGIN, std::min(to, Config::SCROLL_MARGIN));
    // `mTick` counts animation frames, not movements: some mice report 1000 movements per second.
    if (Clock::now() - counted_at_ < 1000.0 / Stage::frames_per_second) return;
    counted_at_ = Clock::now();
    ++mTick;
}

void MapScroll::OnMouseUp()
{
    constexpr double seconds_of_a_move = 0.2;

    // Adds the drag distance a second time: a drag of -50 from -100 leaves the content at -150 and
    // aims at -200.
    const double distance = pointer() - press_, aimed = position() + distance;
    if (std::exchange(pressed_, false)) origin_ = position();
    if (isTap(distance)) return call(when_tapped_);
    if (aimed <= edge())
        glide(edge(), Config::SLIDE_TIME, Ease::Quartic);
    else if (aimed >= 0)
        glide(0, Config::SLIDE_TIME, Ease::Quartic);
    else
        glide(aimed, mTick * seconds_of_a_move, Ease::Exponential);
}

void MapScroll::glide(double to, double seconds, Ease ease)
{
    // Keeps `origin_` in step with the glide.
    const auto follow = [this] { origin_ = position(); };
    const Goal goal = axis_ == Axis::X ? Goal{.x = to} : Goal{.y = to};
    glide_ = animate(*content_, goal, seconds, ease, follow, follow);
}

void CDrovDragScrollXPaze::Create(std::function<void()> when_tapped, std::function<void(int)> when_swiped)
{
    mpDoWhenTouch = std::move(when_tapped);
    mpDoPazeSlide = std::move(when_swiped);
}

void CDrovDragScrollXPaze::OnMouseDown()
{
    press_x = Stage::pointer().x;
}

void CDrovDragScrollXPaze::OnMouseMove()
{
    suppressTap(Stage::pointer().x - press_x);
}

void CDrovDragScrollXPaze::OnMouseUp()
{
    const double distance = Stage::pointer().x - press_x;
    if (isTap(distance)) return call(mpDoWhenTouch);
    suppressTap(distance);
    // A swipe to the right has a positive distance and gives 0.
    if (const auto slide = mpDoPazeSlide) slide(distance > 0 ? 0 : 1);
}
