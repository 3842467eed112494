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
    int moves_ = 0; ///< number of moves so far; tells `hide()` whether the menus have moved again since
};
