#pragma once

#include <algorithm>
#include <cmath>

#include "platform/Canvas.h"

/// How many pixels a unit of a drawing gets that lies so. What is enlarged gets more, in few steps: what grows isn't
/// drawn anew in every frame.
inline double sharpness(const Canvas& canvas, const Transform& to_stage)
{
    const double enlarged = std::max(std::hypot(to_stage.a, to_stage.b), std::hypot(to_stage.c, to_stage.d));
    return canvas.scale() * (enlarged > 1.5 ? 2 : enlarged > 1.1 ? 1.5 : 1);
}
