#pragma once

#include <cmath>
#include <cstdint>

/// Converts a real number to 32 bits, as the game's formulas expect: NaN and infinities become 0, fractions are cut
/// off, and values outside the range wrap around.
inline std::int32_t toInt32(double value)
{
    if (value > -2147483649.0 && value < 2147483648.0) return std::int32_t(value);
    if (!std::isfinite(value)) return 0;
    return std::int32_t(std::uint32_t(std::int64_t(std::fmod(std::trunc(value), 4294967296.0))));
}
