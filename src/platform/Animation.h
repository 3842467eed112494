#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "platform/DisplayObject.h"

/// How a value comes to its goal: it slows down towards the end.
enum class Ease { None, Quartic, Exponential };

/// What an animation changes. Fields that aren't named stay as they are.
struct Goal {
    std::optional<double> x = {}, y = {}, width = {}, height = {}, scale_x = {}, scale_y = {}, alpha = {};
};

/// A running animation. Dropping the handle lets it run on.
class Animation {
public:
    struct Run;

    Animation() = default;
    explicit Animation(std::weak_ptr<Run> run) : run_(std::move(run)) {}

    bool running() const; ///< neither ended, stopped nor paused
    void pause();         ///< leaves the object where it is
    void resume();
    void stop(); ///< for good, without the end's callback

    static void reset(); ///< ends all silently: the stage is emptied

private:
    std::weak_ptr<Run> run_;
};

/// Moves the object's values from where they are to the goal. Another animation of the same value of the same object
/// takes over from the earlier one, also when it is started from inside that one's step. `each` runs at every step,
/// `then` at the end. The object is kept until then.
Animation animate(DisplayObject& object, const Goal& goal, double seconds, Ease ease = Ease::Quartic,
                  std::function<void()> then = {}, std::function<void()> each = {});

/// Makes the call later; closing a screen doesn't cancel it.
void afterSeconds(double seconds, std::function<void()> call);
void afterFrames(int frames, std::function<void()> call);
