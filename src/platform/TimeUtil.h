#pragma once

#include <string>

class TimeUtil {
public:
    static double currTime(); ///< milliseconds since the epoch, as the device's date is set

    /// Milliseconds that pass whatever the date is set to, also while the machine sleeps.
    static double upTime();

    /// Of seconds since the epoch, in the device's time zone.
    static std::string date_format;              ///< of the language
    static std::string yyyyMMdd(double seconds); ///< "2026/12/22"
    static std::string HHmm(double seconds);     ///< "09:05"
    static std::string HHmmss(double seconds);   ///< "09:05:30"
};
