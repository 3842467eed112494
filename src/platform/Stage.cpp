#include "platform/Stage.h"

#include <algorithm>
#include <cmath>

#include "platform/Animation.h"
#include "platform/Button.h"
#include "platform/Clip.h"
#include "platform/Clock.h"

namespace {

/// Objects to call at each frame. An object that is removed during `walk()` leaves a gap, so that no other object is
/// skipped.
template <class T>
class FrameList {
public:
    void add(T& object)
    {
        if (std::find(objects_.begin(), objects_.end(), &object) == objects_.end()) objects_.push_back(&object);
    }

    void forget(T& object) { std::replace(objects_.begin(), objects_.end(), &object, static_cast<T*>(nullptr)); }

    template <class F>
    void walk(F call)
    {
        const std::size_t count = objects_.size(); // objects that are added now are called from the next frame on
        for (std::size_t i = 0; i < count; ++i)
            if (objects_[i]) call(*objects_[i]);
        std::erase(objects_, nullptr);
    }

    bool empty() const { return objects_.empty(); }

private:
    std::vector<T*> objects_;
};

struct State {
    std::shared_ptr<Container> root = std::make_shared<Container>();
    Point pointer;
    std::weak_ptr<DisplayObject> pressed, over;
    KeyTarget* focus = nullptr;
    Point tapped{-Stage::width, 0}; ///< position of the last press; at first outside the stage
    double tapped_at = 0;
    Clock::Timer unseen_change;      ///< runs while the player may not have noticed the new screen yet
    Point tapped_before_change;      ///< while `unseen_change` runs, presses near this point are ignored
    bool ignores_everywhere = false; ///< if true, presses at any other point are ignored as well
    bool is_ignored = false;         ///< the current press is ignored
    bool dragged = false;
    bool ends_typing = false; ///< the current press is outside the focused field
    bool started = false;
    Clock::Timer frames; ///< runs only while something needs frames, to save power
};

/// Returns the state of the stage. It is never destroyed, because some objects unregister after `main` has ended.
State& state()
{
    static State& the = *new State;
    return the;
}
FrameList<DisplayObject>& listening()
{
    static auto& the = *new FrameList<DisplayObject>;
    return the;
}
FrameList<Clip>& playing()
{
    static auto& the = *new FrameList<Clip>;
    return the;
}

using Path = std::vector<std::shared_ptr<DisplayObject>>; ///< an object and all its parents, kept alive during an event

Path pathTo(DisplayObject* object)
{
    Path path;
    for (; object; object = object->parent()) path.push_back(object->shared_from_this());
    return path;
}

std::shared_ptr<DisplayObject> under(Point at)
{
    DisplayObject* hit = Stage::root().at(at);
    return hit ? hit->shared_from_this() : Stage::root().shared_from_this();
}

void dispatch(On type, const Path& path)
{
    if (path.empty()) return;
    Event event{type, *path.front(), state().pointer};
    for (const auto& object : path) object->dispatch(event);
}

bool paysAt(Point at)
{
    const DisplayObject* part = Stage::root().at(at);
    const Button* button = nullptr;
    while (part && !(button = dynamic_cast<const Button*>(part))) part = part->parent();
    return button && button->pays;
}

/// Dispatches On::RollOut to the objects that the pointer has left.
void follow(const std::shared_ptr<DisplayObject>& now)
{
    const auto before = state().over.lock();
    if (before == now) return;
    state().over = now;
    const Path entered = pathTo(now.get());
    for (const auto& object : pathTo(before.get())) {
        if (std::find(entered.begin(), entered.end(), object) != entered.end()) continue;
        Event event{On::RollOut, *before, state().pointer};
        object->dispatch(event);
    }
}

/// Keeps `unseen_change` running for several waits in a row. Each begins when the clock has turned.
template <class... Waits>
void waitForNotice(double milliseconds, Waits... next)
{
    state().unseen_change = Clock::after(milliseconds, [=] {
        if constexpr (sizeof...(next) > 0) waitForNotice(next...);
    });
}

} // namespace

Container& Stage::root()
{
    return *state().root;
}
Point Stage::pointer()
{
    return state().pointer;
}

Point Stage::tapped()
{
    return state().tapped;
}

double Stage::tappedAt()
{
    return state().tapped_at;
}

bool Stage::isPressed()
{
    return !state().pressed.expired();
}

void Stage::changedUnderFinger()
{
    constexpr double notice_time = 300; ///< milliseconds that players need to notice the change
    constexpr double tap_memory = 1000;

    state().tapped_before_change = state().tapped;
    // Without a recent tap, the change surprises the player: all presses are probably meant for the old screen.
    state().ignores_everywhere = Clock::now() - state().tapped_at > tap_memory;
    // Start the timer after the first drawing, because building and drawing a new screen may take long. The main loop
    // turns the clock after the building, then draws within a frame.
    waitForNotice(0.0, 1000.0 / frames_per_second, 0.0, notice_time);
}

bool Stage::isTooSoon(Point at)
{
    constexpr double double_tap = 500; // longest time between the two taps, in milliseconds

    const auto isNear = [at](Point there) {
        constexpr double finger = 60;
        return std::hypot(at.x - there.x, at.y - there.y) < finger;
    };
    if (Clock::now() - state().tapped_at < double_tap && isNear(state().tapped) && paysAt(at)) return true;
    return state().unseen_change.pending() && (state().ignores_everywhere || isNear(state().tapped_before_change));
}

void Stage::press(Point at)
{
    state().is_ignored = isTooSoon(at);
    if (state().is_ignored) return;
    state().pointer = state().tapped = at;
    state().tapped_at = Clock::now();
    const auto target = under(at);
    follow(target);
    state().pressed = target;
    state().dragged = false;
    state().ends_typing = state().focus && dynamic_cast<DisplayObject*>(state().focus) != target.get();
    dispatch(On::Press, pathTo(target.get()));
}

void Stage::move(Point at)
{
    state().pointer = at;
    const auto target = under(at);
    follow(target);
    dispatch(On::Move, pathTo(target.get()));
}

void Stage::release(Point at)
{
    if (state().is_ignored) return;
    state().pointer = at;
    const auto target = under(at);
    follow(target);
    const auto pressed = state().pressed.lock();
    state().pressed.reset();
    const Path path = state().dragged ? Path{state().root} : pathTo(target.get());
    dispatch(On::Release, path);
    if (pressed == target && !state().dragged) dispatch(On::Click, path);
    // Remove the focus only after the release. Otherwise a screen that was moved for the on-screen keyboard would move
    // back under the finger.
    if (state().ends_typing) focus(nullptr);
}

void Stage::wheel(double lines)
{
    const Path path = pathTo(under(state().pointer).get());
    const auto hears = [](const auto& object) { return object->listensTo(On::Wheel); };
    const auto taker = std::find_if(path.begin(), path.end(), hears);
    if (taker == path.end()) return;
    Event event{On::Wheel, *path.front(), state().pointer, lines};
    (*taker)->dispatch(event);
}

void Stage::drag()
{
    if (state().dragged) return;
    state().dragged = true;
    dispatch(On::RollOut, pathTo(state().pressed.lock().get())); // so that the object no longer looks pressed
}

void Stage::focus(KeyTarget* target)
{
    KeyTarget* before = state().focus;
    if (before == target) return;
    state().focus = target;
    state().ends_typing = false;
    if (before) before->focused(false);
    if (target && state().focus == target) target->focused(true);
}

KeyTarget* Stage::focus()
{
    return state().focus;
}

void Stage::start()
{
    state().started = true;
    keepFrames();
}

void Stage::keepFrames()
{
    if (state().started && !state().frames.pending()) state().frames = Clock::every(1000.0 / frames_per_second, frame);
}

void Stage::frame()
{
    playing().walk([](Clip& clip) {
        if (clip.plays_)
            clip.advance();
        else
            forgetClip(clip);
    });
    listening().walk([](DisplayObject& object) {
        Event event{On::Frame, object, state().pointer};
        if (object.listensTo(On::Frame))
            object.dispatch(event);
        else
            forgetFrames(object);
    });
    if (playing().empty() && listening().empty()) state().frames.cancel();
}

void Stage::reset()
{
    Animation::reset();
    state().root->removeAll();
    state() = State();
}

void Stage::callFrames(DisplayObject& object)
{
    listening().add(object);
    keepFrames();
}

void Stage::play(Clip& clip)
{
    playing().add(clip);
    keepFrames();
}

void Stage::forgetFrames(DisplayObject& object)
{
    listening().forget(object);
}

void Stage::forgetClip(Clip& clip)
{
    playing().forget(clip);
}
