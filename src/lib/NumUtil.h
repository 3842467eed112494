#pragma once

#include <string>

/// Formats numbers, and draws random ones.
class NumUtil {
public:
    static std::string separator;                 ///< between thousands, in the player's language
    static std::string commaInt(long long value); ///< 1000005 gives 1,000,005
    static std::string TwoDigitInt(int value);    ///< 7 gives 07
    /// A random number from `minimum` to `maximum`, including both.
    static int randomInt(int minimum, int maximum);
    static std::string shortest(double value);            ///< the shortest text that reads back as the same number
    static std::string fixed(double value, int decimals); ///< with the decimal separator of the player's language
};
