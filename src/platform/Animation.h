#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "platform/DisplayObject.h"

/// How the speed of an animation changes: not at all, or it slows down towards the end.
enum class Ease { None, Quartic, Exponential };

/// The final values of an animation. Values that aren't set don't change.
struct Goal {
    std::optional<double> x = {}, y = {}, width = {}, height = {}, scale_x = {}, scale_y = {}, alpha = {};
};

/// A handle to an animation. The animation goes on if the handle is destroyed.
class Animation {
public:
    struct Run;

    Animation() = default;
    explicit Animation(std::weak_ptr<Run> run) : run_(std::move(run)) {}

    bool running() const; ///< not ended, stopped or paused
    void pause();
    void resume();
    void stop(); ///< ends the animation without calling `then`

    static void reset(); ///< stops all animations

private:
    std::weak_ptr<Run> run_;
};

/// Changes the values of an object gradually to those of the goal. If an earlier animation still changes one of these
/// values, the new animation takes it over. `each` is called at every step, and `then` at the end. The animation keeps
/// the object alive.
Animation animate(DisplayObject& object, const Goal& goal, double seconds, Ease ease = Ease::Quartic,
                  std::function<void()> then = {}, std::function<void()> each = {});

/// Calls the function later, even if the screen has been closed by then.
void afterSeconds(double seconds, std::function<void()> call);
void afterFrames(int frames, std::function<void()> call);
