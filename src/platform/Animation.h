#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "platform/DisplayObject.h"

/// The speed of an animation. `None` is a constant speed. `Quartic` and `Exponential` slow down towards the end.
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

    bool running() const; ///< returns false if the animation has ended, or was stopped or paused
    void pause();
    void resume();
    void stop(); ///< ends the animation without calling `then`

    static void reset(); ///< stops all animations

private:
    std::weak_ptr<Run> run_;
};

/// Changes the values of an object gradually to those of the goal. Earlier animations of the object stop changing these
/// values. `each` is called at every step, and `then` at the end, unless later animations change all values of this
/// one. The animation keeps the object alive.
Animation animate(DisplayObject& object, const Goal& goal, double seconds, Ease ease = Ease::Quartic,
                  std::function<void()> then = {}, std::function<void()> each = {});

/// Call the function once, after a delay. Closing the screen in the meantime doesn't cancel the call.
void afterSeconds(double seconds, std::function<void()> call);
void afterFrames(int frames, std::function<void()> call);
