#include "platform/Scroll.h"

#include "platform/Classes.h"
#include "platform/Clock.h"
#include "platform/Stage.h"

const Announce<Scroll> announced("scroll");

namespace {

constexpr double bar_width = 18, track_width = 14, thumb_width = 8, shortest_thumb = 56;
constexpr double tap_reach = 8;    ///< a press that moves less than this is a tap
constexpr double finger = 14;      ///< a press at most this far beside the bar still moves the bar
constexpr double flick_time = 100; ///< milliseconds before the release that determine the speed of the fling
constexpr double line = 60;        ///< distance that the content moves per step of the wheel
constexpr double overshoot = 80;   ///< distance by which a fling can move the content beyond its end
constexpr double way_back = 0.5;   ///< seconds that the content takes to return from beyond its end

} // namespace

Scroll::Scroll(const ArtNode& art, bool bounces) : Clip(art), across_(art.flag("across")), bounces_(bounces)
{
    if (!declared) art.fail("<" + art.kind() + "> needs a size");
    for (const auto& child : std::vector(children())) content_->add(child);
    const auto mask = std::make_shared<Area>(declared->width, declared->height);
    add(std::make_shared<Area>(declared->width, declared->height)); // takes the presses between the rows
    add(mask);
    add(content_);
    content_->setMask(mask);
    makeBar(art.get("bar"));
    on(On::Press, {this, &Scroll::press});
    on(On::Wheel, [this](const Event& event) { wheel(event.lines); });
}

void Scroll::makeBar(const std::string& look)
{
    const double length = window(), depth = across_ ? declared->height : declared->width;
    const auto add_panel = [&](const std::string& drawing, double width) {
        const auto panel = std::make_shared<Panel>(drawing, across_ ? length : width, across_ ? width : length);
        (across_ ? panel->y : panel->x) = depth - (bar_width + width) / 2;
        panel->visible = false;
        panel->ignorePointer();
        add(panel);
        return panel;
    };
    if (!look.empty()) track_ = add_panel(look + "-track", track_width);
    thumb_ = look.empty() ? add_panel("scroll-thumb", thumb_width) : add_panel(look + "-bar", bar_width);
}

double Scroll::length() const
{
    const Rect covered = content_->bounds();
    return across_ ? covered.x + covered.width : covered.y + covered.height;
}

double Scroll::end() const
{
    return std::max(0.0, std::ceil(length() - window()));
}

void Scroll::scrollTo(double position)
{
    glide_.stop();
    place(within(position));
}

void Scroll::place(double position)
{
    (across_ ? content_->x : content_->y) = -position;
    showBar();
    moved();
}

void Scroll::settle()
{
    if (position() != within(position())) scrollTo(position());
    showBar();
}

/// Adapts the scroll bar to the length of the content before drawing: texts may have grown since the last frame.
void Scroll::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    if (bounces_)
        showBar();
    else
        settle();
    Clip::draw(canvas, to_stage, alpha);
}

void Scroll::showBar()
{
    const double furthest = end(), all = furthest + window();
    thumb_->visible = furthest > 0 && (track_ || drags_ || glide_.running());
    if (track_) track_->visible = thumb_->visible;
    if (!thumb_->visible) return;
    const double size = std::max(shortest_thumb, std::floor(window() * window() / all));
    if (across_)
        thumb_->resize(size, thumb_->bounds().height);
    else
        thumb_->resize(thumb_->bounds().width, size);
    (across_ ? thumb_->x : thumb_->y) = within(position()) / furthest * (window() - size);
}

double Scroll::pointer() const
{
    return along(fromStage(Stage::pointer()));
}

void Scroll::press()
{
    const bool stops = glide_.running();
    glide_.stop();
    if (!stops) settle();
    pressed_ = true;
    drags_ = false;
    const double depth =
        across_ ? fromStage(Stage::pointer()).y - thumb_->y : fromStage(Stage::pointer()).x - thumb_->x;
    drags_bar_ = track_ && track_->visible && depth > -finger && depth < bar_width + finger;
    pressed_at_ = pointer();
    trail_ = {{Clock::now(), pressed_at_}};
    if (drags_bar_) {
        const double size = along({thumb_->width(), thumb_->height()}), start = along({thumb_->x, thumb_->y});
        if (pressed_at_ < start || pressed_at_ > start + size)
            scrollTo((pressed_at_ - size / 2) / (window() - size) * end());
    }
    began_at_ = position();
    const bool comes_back = position() != within(position());
    // A press isn't a tap if it stops the moving content or moves the bar.
    if ((stops && !comes_back) || drags_bar_) Stage::drag();
    moves_ = Listening(Stage::root(), On::Move, {this, &Scroll::move});
    releases_ = Listening(Stage::root(), On::Release, {this, &Scroll::release});
}

void Scroll::move()
{
    const double way = pointer() - pressed_at_;
    if (!drags_ && (std::abs(way) <= tap_reach || end() == 0)) return;
    drags_ = true;
    Stage::drag();
    trail_.emplace_back(Clock::now(), pointer());
    while (trail_.size() > 1 && trail_[1].first <= Clock::now() - flick_time) trail_.pop_front();
    const double size = along({thumb_->width(), thumb_->height()});
    const double to = began_at_ + (drags_bar_ ? way * end() / (window() - size) : -way);
    place(bounces_ && !drags_bar_ ? to : within(to));
}

/// Ends a drag: the content moves on at the speed of the drag, and slows down.
void Scroll::release()
{
    moves_.stop();
    releases_.stop();
    pressed_ = false;
    const bool dragged = std::exchange(drags_, false);
    while (!trail_.empty() && trail_.front().first < Clock::now() - flick_time) trail_.pop_front();
    const double speed = trail_.empty() ? 0 : (trail_.front().second - pointer()) / flick_time;
    const double milliseconds = std::min(400 + 500 * std::abs(speed), 2500.0);
    if (position() != within(position()))
        glide(within(position()), way_back);
    else if (dragged && !drags_bar_ && speed != 0)
        glide(position() + speed * milliseconds / 4, milliseconds / 1000);
    showBar();
}

void Scroll::wheel(double lines)
{
    glide(within((glide_.running() ? aim_ : position()) - lines * line), 0.2);
}

void Scroll::glide(double to, double seconds)
{
    aim_ = bounces_ ? to : within(to);
    if (aim_ == position()) return;
    const auto follow = [this] {
        const bool turns = aim_ != within(aim_) && position() != within(position());
        place(turns ? std::clamp(position(), -overshoot, end() + overshoot) : position());
        if (turns) glide(within(position()), way_back);
    };
    glide_ = animate(*content_, across_ ? Goal{.x = -aim_} : Goal{.y = -aim_}, seconds, Ease::Quartic, follow, follow);
}
