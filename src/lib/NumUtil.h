#pragma once

#include <string>

/// Writes numbers as the player's language does, and returns random numbers.
class NumUtil {
public:
    static std::string separator; ///< the thousands separator of the player's language
    /// 1000005 gives 1,000,005. `between` is the thousands separator.
    static std::string commaInt(long long value, const std::string& between = separator);
    static std::string TwoDigitInt(int value); ///< 7 gives 07
    /// Returns a random number from `minimum` to `maximum`, including both.
    static int randomInt(int minimum, int maximum);
    static std::string shortest(double value); ///< writes only the decimals that the number has: 1,250.5
    static std::string fixed(double value, int decimals);
};
