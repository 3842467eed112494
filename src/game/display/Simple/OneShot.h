#pragma once

#include <functional>

#include "platform/Classes.h"

/// An animation that plays once and is visible only while it plays. A tap ends it.
class OneShot : public Clip {
public:
    explicit OneShot(const ArtNode& art);

    std::function<void()> ended; ///< called when the animation ends or is tapped, but not by `hide()`

    void start();
    void hide();

private:
    void end();
};
