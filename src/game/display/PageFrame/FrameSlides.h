#pragma once

#include "platform/Clip.h"

/// Slides the town's menus off the screen and back, so that the player can arrange towers.
class FrameSlides {
public:
    explicit FrameSlides(Clip& frame);

    bool shown() const { return shown_; }
    void hide(); ///< `shown()` stays true until the menus have left the screen
    void show();

private:
    struct Slide {
        DisplayObject* part;
        Point home, away;
    };

    void move(bool away);

    Clip& frame_;
    std::vector<Slide> slides_;
    bool shown_ = true;
    /// Counts the calls of `hide()` and `show()`. At the end of its animation, `hide()` sees whether `show()` was
    /// called in the meantime.
    int moves_ = 0;
};
