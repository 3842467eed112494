#pragma once

#include <cmath>
#include <cstdint>

/// Cuts a real to a 32-bit number as all stored formulas do: no number and the infinities give 0, a fraction is cut
/// toward zero, what lies outside the range wraps around.
inline std::int32_t toInt32(double value)
{
    if (value > -2147483649.0 && value < 2147483648.0) return std::int32_t(value);
    if (!std::isfinite(value)) return 0;
    return std::int32_t(std::uint32_t(std::int64_t(std::fmod(std::trunc(value), 4294967296.0))));
}
