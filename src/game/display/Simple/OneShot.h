#pragma once

#include <functional>

#include "platform/Classes.h"

/// An effect that is seen while it plays, once. A tap ends it.
class OneShot : public Clip {
public:
    explicit OneShot(const ArtNode& art);

    std::function<void()> ended; ///< hears of its end, not when it is hidden

    void start();
    void hide();

private:
    void end();
};
