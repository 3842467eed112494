#include "lib/NumUtil.h"

#include <algorithm>
#include <charconv>
#include <cstdio>
#include <random>

std::string NumUtil::separator = ",";

std::string NumUtil::commaInt(long long value)
{
    std::string text = std::to_string(value);
    const std::size_t first = value < 0 ? 1 : 0;
    for (std::size_t place = text.size(); place > first + 3;) text.insert(place -= 3, separator);
    return text;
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
    char text[32];
    return {text, std::to_chars(text, text + sizeof text, value).ptr};
}

std::string NumUtil::fixed(double value, int decimals)
{
    char text[64];
    std::snprintf(text, sizeof text, "%.*f", decimals, value);
    std::string number = text;
    // Languages that don't separate thousands with a comma use the comma as the decimal separator.
    if (separator != ",") std::ranges::replace(number, '.', ',');
    return number;
}
