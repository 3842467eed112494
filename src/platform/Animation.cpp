/*
 * Moves values of display objects towards a goal over time. `animate()` adds a run to a shared
 * list, and one timer calls `step()`, which advances the runs by the clock time that has passed.
 * Handles only set flags on a run; `step()` skips ended runs and then removes them. Since
 * callbacks may start or stop animations in the middle of a step, the order of copying, marking
 * and erasing matters.
 */
#include "platform/Animation.h"

#include <algorithm>
#include <array>
#include <vector>

#include "platform/Clock.h"
#include "platform/Stage.h"

namespace {

constexpr double step_milliseconds = 1000.0 / 60;

// Connects a field of `Goal` with the way to read and write it on an object. Tracks refer to
// entries of `values` by address, which also identifies the value in `takeOver()`.
struct Value {
    std::optional<double> Goal::*goal;
    double (*get)(const DisplayObject&);
    void (*set)(DisplayObject&, double);
};

constexpr std::array values{
    Value{&Goal::x, [](const DisplayObject& o) { return o.x; }, [](DisplayObject& o, double v) { o.x = v; }},
    Value{&Goal::y, [](const DisplayObject& o) { return o.y; }, [](DisplayObject& o, double v) { o.y = v; }},
    Value{&Goal::width, [](const DisplayObject& o) { return o.width(); },
          [](DisplayObject& o, double v) { o.setWidth(v); }},
    Value{&Goal::height, [](const DisplayObject& o) { return o.height(); },
          [](DisplayObject& o, double v) { o.setHeight(v); }},
    Value{&Goal::scale_x, [](const DisplayObject& o) { return o.scale_x; },
          [](DisplayObject& o, double v) { o.scale_x = v; }},
    Value{&Goal::scale_y, [](const DisplayObject& o) { return o.scale_y; },
          [](DisplayObject& o, double v) { o.scale_y = v; }},
    Value{&Goal::alpha, [](const DisplayObject& o) { return o.alpha; },
          [](DisplayObject& o, double v) { o.alpha = v; }},
};

double eased(Ease ease, double way)
{
    // Ensures that the goal is met exactly: at 1, the exponential formula would give only about
    // 0.999.
    if (way >= 1) return 1;
    switch (ease) {
    case Ease::Quartic:
        return 1 - std::pow(1 - way, 4);
    case Ease::Exponential:
        return 1 - std::pow(2, -10 * way);
    case Ease::None:
        break;
    }
    return way;
}

} // namespace

struct Animation::Run {
    struct Track {
        const Value* value;
        double from, to;
    };

    // Keeps the object alive until the run is removed.
    std::shared_ptr<DisplayObject> object;
    std::vector<Track> tracks;
    double milliseconds, spent = 0, last;
    Ease ease;
    std::function<void()> then, each;
    bool paused = false, ended = false;
};

namespace {

using Run = Animation::Run;

// Owns the runs. Handles hold weak pointers, so they expire once a run is erased here.
std::vector<std::shared_ptr<Run>> running;
Clock::Timer ticking;

void advance(Run& run)
{
    const double now = Clock::now();
    // Counts real time instead of steps, so a late tick catches up.
    run.spent += now - run.last;
    run.last = now;
    // A duration of 0 reaches the goal at the first step, without a division by zero.
    const double way = run.milliseconds > 0 ? std::min(1.0, run.spent / run.milliseconds) : 1;
    const double eased_way = eased(run.ease, way);
    // Example: from 100 to 200 with `Quartic`, after a quarter of the time, the eased way is 1 -
    // 0.75^4 = 0.684, so the value is about 168.4.
    for (const auto& track : run.tracks)
        track.value->set(*run.object, track.from + (track.to - track.from) * eased_way);
    if (run.each) run.each();
    // Checked again because `each` may have stopped this run; then `then` must not be called.
    if (way < 1 || run.ended) return;
    // Set before the call, so that `then` already sees the animation as ended.
    run.ended = true;
    if (run.then) run.then();
}

void step();

void keepTicking()
{
    if (!ticking.pending()) ticking = Clock::every(step_milliseconds, step);
}

void step()
{
    // A copy, because callbacks may add runs or clear the list while this loop goes over it.
    const auto now_running = running;
    for (const auto& run : now_running)
        if (!run->ended && !run->paused) advance(*run);
    std::erase_if(running, [](const auto& run) { return run->ended; });
    // Also true for an empty list, so the timer rests when nothing is left to move. `animate()`
    // and `resume()` start it again.
    if (std::all_of(running.begin(), running.end(), [](const auto& run) { return run->paused; })) ticking.cancel();
}

/// Removes a value, such as `alpha`, from the earlier animations of an object. An animation that has no values left
/// ends without calling `then`.
void takeOver(const DisplayObject& object, const Value& value)
{
    for (const auto& run : running) {
        if (run->object.get() != &object || run->ended) continue;
        const auto taken = std::erase_if(run->tracks, [&](const Run::Track& track) { return track.value == &value; });
        // A run that never had values, from an empty goal, isn't ended here: it still calls `then`
        // when its time is over.
        if (taken && run->tracks.empty()) run->ended = true;
    }
}

} // namespace

Animation animate(DisplayObject& object, const Goal& goal, double seconds, Ease ease, std::function<void()> then,
                  std::function<void()> each)
{
    auto run = std::make_shared<Run>();
    // The object must already be owned by a `std::shared_ptr`.
    run->object = object.shared_from_this();
    run->milliseconds = seconds * 1000;
    run->last = Clock::now();
    run->ease = ease;
    run->then = std::move(then);
    run->each = std::move(each);
    for (const Value& value : values) {
        if (!(goal.*value.goal)) continue;
        // Happens before the new run joins the list, so it can't take values from itself.
        takeOver(object, value);
        // Starts from the current value, so replacing an animation halfway causes no jump.
        run->tracks.push_back({&value, value.get(object), *(goal.*value.goal)});
    }
    running.push_back(run);
    keepTicking();
    return Animation(run);
}

bool Animation::running() const
{
    const auto run = run_.lock();
    return run && !run->ended && !run->paused;
}

void Animation::pause()
{
    if (const auto run = run_.lock()) run->paused = true;
}

void Animation::resume()
{
    const auto run = run_.lock();
    // Resetting `last` on a run that isn't paused would lose the time since its last step.
    if (!run || !run->paused) return;
    run->paused = false;
    // Leaves out the time spent in the pause.
    run->last = Clock::now();
    keepTicking();
}

void Animation::stop()
{
    if (const auto run = run_.lock()) run->ended = true;
}

void Animation::reset()
{
    // Erasing alone isn't enough: if a callback calls this, `step()` still goes over its own copy.
    for (const auto& run : ::running) run->ended = true;
    ::running.clear();
}

void afterSeconds(double seconds, std::function<void()> call)
{
    Clock::later(std::move(call), seconds * 1000);
}

void afterFrames(int frames, std::function<void()> call)
{
    struct Count {
        int left;
        std::function<void()> call;
        Listening frames;
    };
    // The count owns the listener and the listener's callback holds the count, so both stay alive
    // without another owner.
    auto count = std::make_shared<Count>(Count{frames, std::move(call), {}});
    count->frames = Listening(Stage::root(), On::Frame, Callback<Event&>([count] {
                                  // With 3 frames, the first two events return here and the third
                                  // makes the call. With 0, the call comes at the first event.
                                  if (--count->left > 0) return;
                                  // Stopping may destroy the callback and its captured `count`, so
                                  // this local copy keeps the function alive for the call.
                                  const auto kept = count;
                                  kept->frames.stop();
                                  kept->call();
                              }));
}
