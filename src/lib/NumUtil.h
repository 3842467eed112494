#pragma once

#include <string>

/// Formats numbers, and returns random numbers.
class NumUtil {
public:
    static std::string separator;                 ///< the thousands separator of the player's language
    static std::string commaInt(long long value); ///< 1000005 gives 1,000,005
    static std::string TwoDigitInt(int value);    ///< 7 gives 07
    /// Returns a random number from `minimum` to `maximum`, including both.
    static int randomInt(int minimum, int maximum);
    static std::string shortest(double value); ///< returns the shortest text that is parsed as the same number
    static std::string fixed(double value, int decimals); ///< uses the decimal separator of the player's language
};
