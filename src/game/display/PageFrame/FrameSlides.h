#pragma once

#include "platform/Clip.h"
#include "platform/Clock.h"

/// Slides the town's menus off the screen and back, so that the player can arrange towers.
class FrameSlides {
public:
    explicit FrameSlides(const Clip& frame);

    bool shown() const { return shown_; }
    void hide(); ///< `shown()` stays true until the menus have left the screen
    void show();

private:
    struct Slide {
        DisplayObject* part;
        Point home, away;
    };

    void move(bool away);

    std::vector<Slide> slides_;
    bool shown_ = true;
    Clock::Timer hidden_; ///< runs while the menus leave the screen
};
