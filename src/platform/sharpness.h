#pragma once

#include <algorithm>
#include <cmath>

#include "platform/Canvas.h"

/// Returns the number of pixels per unit for a drawing. Enlarged drawings get more pixels, in a few steps, so that a
/// growing object isn't drawn again in every frame.
inline double sharpness(const Canvas& canvas, const Transform& to_stage)
{
    const double enlarged = std::max(std::hypot(to_stage.a, to_stage.b), std::hypot(to_stage.c, to_stage.d));
    return canvas.scale() * (enlarged > 1.5 ? 2 : enlarged > 1.1 ? 1.5 : 1);
}
