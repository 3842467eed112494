#pragma once

#include <algorithm>

#include "platform/DisplayObject.h"
#include "platform/Stage.h"

/// Moves a panel, a balloon or a button as little as necessary to make all of it visible.
inline void keepOnScreen(DisplayObject& object)
{
    const auto moved = [](double at, double length, double screen) {
        return std::clamp(at, 0.0, std::max(0.0, screen - length)) - at;
    };
    const Rect own = object.bounds();
    const Point at = object.toStage({own.x, own.y});
    object.x += moved(at.x, own.width, Stage::width);
    object.y += moved(at.y, own.height, Stage::height);
}
