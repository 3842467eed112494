#pragma once

#include "platform/Container.h"
#include "platform/KeyTarget.h"

class Clip;

/// The display tree's root in its design size, and what reaches it: pointer, keyboard, frames.
class Stage {
public:
    static constexpr double width = 1280, height = 720;
    static constexpr int frames_per_second = 24;

    static Container& root();

    /// The pointer, in design coordinates.
    static void press(Point at);
    static void move(Point at);
    static void release(Point at);
    static Point pointer();
    static void wheel(double lines); ///< turned up, where the pointer is
    static bool isPressed();         ///< a finger is down
    static Point tapped();           ///< where it came down last

    /// Something else has come to where the finger is. A second tap meant what was there before: for a moment no press
    /// counts there, and none at all when the player hadn't tapped for a while: his finger may come down anywhere.
    static void changedUnderFinger();
    static bool isTooSoon(Point at); ///< to press there

    /// A scroller moves what lies under the pointer: the release that ends the drag reaches the root alone, and is no
    /// click.
    static void drag();

    /// Who gets the keyboard; null takes it away.
    static void focus(KeyTarget* target);
    static KeyTarget* focus();

    /// Lets the frame events begin.
    static void start();

    /// One frame: playing clips move on, then the frame listeners are called.
    static void frame();

    /// An empty stage: for tests, which each start afresh.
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
