#pragma once

#include <string>

/// Numbers as texts, and random ones.
class NumUtil {
public:
    static std::string separator;                         ///< of thousands; the player's language chooses it
    static std::string commaInt(long long value);         ///< 1000005 gives 1,000,005
    static std::string TwoDigitInt(int value);            ///< 7 gives 07
    static int randomInt(int minimum, int maximum);       ///< both included
    static std::string shortest(double value);            ///< the shortest text that reads back as the same number
    static std::string fixed(double value, int decimals); ///< with the decimal sign of the player's language
};
