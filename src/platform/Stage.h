#pragma once

#include "platform/Container.h"
#include "platform/KeyTarget.h"

class Clip;

/// The root of the display tree, in design size. Passes on the events of pointer, keyboard and frames.
class Stage {
public:
    static constexpr double width = 1280, height = 720;
    static constexpr int frames_per_second = 24;

    static Container& root();

    /// Report a press, a movement or a release of the pointer, in design coordinates.
    static void press(Point at);
    static void move(Point at);
    static void release(Point at);
    static Point pointer();
    static void wheel(double lines); ///< turns the wheel up by so many lines, at the pointer
    static bool isPressed();         ///< whether an object is pressed
    static Point tapped();           ///< the position of the last press

    /// Must be called when something else appears under the player's finger. Presses near the last tap are ignored for
    /// a moment, because the second tap of a double tap was meant for what was there before. If the last tap was more
    /// than a second ago, all presses are ignored meanwhile: the player may be about to tap any place.
    static void changedUnderFinger();
    static bool isTooSoon(Point at); ///< whether a press at this point is ignored

    /// Turns the press into a drag, because a scroller moves the content under the pointer. Only the root receives the
    /// release then, and no click follows.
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
