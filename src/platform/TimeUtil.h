#pragma once

#include <string>

class TimeUtil {
public:
    static double currTime(); ///< milliseconds since the epoch, by the device's date

    /// Milliseconds on a clock that doesn't depend on the date, and also runs while the computer sleeps.
    static double upTime();

    static std::string date_format; ///< the format of `yyyyMMdd()` in the player's language

    /// Format a time in seconds since the epoch, in the device's time zone.
    static std::string yyyyMMdd(double seconds); ///< "2026/12/22"
    static std::string HHmm(double seconds);     ///< "09:05"
    static std::string HHmmss(double seconds);   ///< "09:05:30"
};
