#pragma once

#include "platform/Container.h"
#include "platform/KeyTarget.h"

class Clip;

/// The root of the display tree: an area of 1280 x 720 units, which is scaled to the window. Passes on the events of
/// the pointer, knows which field has the keyboard focus, and calls the listeners of On::Frame.
class Stage {
public:
    static constexpr double width = 1280, height = 720;
    static constexpr int frames_per_second = 24;

    static Container& root();

    /// Report a press, a movement or a release of the pointer, in coordinates of the stage.
    static void press(Point at);
    static void move(Point at);
    static void release(Point at);
    static Point pointer();
    static void wheel(double lines); ///< reports a turn of the mouse wheel; `lines` is negative for a turn down
    static bool isPressed();         ///< whether an object is pressed
    static Point tapped();           ///< the position of the last press that wasn't ignored
    static double tappedAt();        ///< the time of that press, see `Clock::now()`

    /// Must be called when the screen changes under the player's finger, for example when a popup opens. For a moment,
    /// ignores presses that were probably meant for the old screen, such as the second tap of a double tap.
    static void changedUnderFinger();
    static bool isTooSoon(Point at); ///< whether a press at this point is ignored

    /// Turns the current press into a drag, for example when the player scrolls. Only the root receives the release of
    /// a drag, and no click follows.
    static void drag();

    /// Sets the receiver of keyboard input; null removes the focus.
    static void focus(KeyTarget* target);
    static KeyTarget* focus();

    /// Starts the frame events.
    static void start();

    /// Advances all playing clips and calls the frame listeners.
    static void frame();

    /// Empties the stage, for tests.
    static void reset();

private:
    friend class Clip;
    friend class DisplayObject;

    static void keepFrames();
    static void callFrames(DisplayObject& object);
    static void forgetFrames(DisplayObject& object);
    static void play(Clip& clip);
    static void forgetClip(Clip& clip);
};
