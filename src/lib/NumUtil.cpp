#include "lib/NumUtil.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <iterator>
#include <limits>
#include <random>

std::string NumUtil::separator = ",";

namespace {

/// Adds separators to a number such as "-1250.5". `between` is the thousands separator.
std::string separated(std::string number, const std::string& between = NumUtil::separator)
{
    const std::size_t first = number.starts_with('-') ? 1 : 0, point = std::min(number.find('.'), number.size());
    // Languages that don't separate thousands with a comma use the comma as the decimal separator.
    if (point < number.size() && between != ",") number[point] = ',';
    for (std::size_t place = point; place > first + 3;) number.insert(place -= 3, between);
    return number;
}

} // namespace

std::string NumUtil::commaInt(long long value, const std::string& between)
{
    return separated(std::to_string(value), between);
}

std::string NumUtil::TwoDigitInt(int value)
{
    return (value >= 0 && value < 10 ? "0" : "") + std::to_string(value);
}

int NumUtil::randomInt(int minimum, int maximum)
{
    static std::mt19937 source{std::random_device{}()};
    return std::uniform_int_distribution<int>(minimum, std::max(minimum, maximum))(source);
}

std::string NumUtil::shortest(double value)
{
    char text[std::numeric_limits<double>::max_exponent10 + 20]; // large enough for any number
    return separated({text, std::to_chars(text, std::end(text), value, std::chars_format::fixed).ptr});
}

std::string NumUtil::fixed(double value, int decimals)
{
    char text[64];
    std::snprintf(text, sizeof text, "%.*f", decimals, value);
    return separated(text);
}
