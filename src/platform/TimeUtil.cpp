/*
 * Reads two clocks and formats times as text. The clocks return milliseconds while the formatting
 * methods take seconds, so a value of currTime() must be divided by 1000 first.
 */
#include "platform/TimeUtil.h"

#include <chrono>
#include <cmath>
#include <cstdlib>
#include <ctime>

namespace {

std::string local(double seconds, const char* format)
{
    constexpr double furthest = 1e11; ///< limit in seconds, because a server may send any value, even NaN
    // The comparison is false for NaN, so NaN and values beyond the limit are shown as the start
    // of the epoch.
    const std::time_t time = std::abs(seconds) < furthest ? std::time_t(seconds) : 0;
    std::tm parts{};
    if (!localtime_r(&time, &parts)) return "";
    char text[32];
    // strftime() returns 0 if the result doesn't fit, which makes the text empty.
    return {text, std::strftime(text, sizeof text, format, &parts)};
}

} // namespace

std::string TimeUtil::date_format = "%Y/%m/%d";

double TimeUtil::currTime()
{
    using namespace std::chrono;
    static const char* const set = std::getenv("KORVANTH_AHEAD"); // seconds to add to the current time, for tests
    // Read once, at the first call: 60 adds 60000 milliseconds. upTime() isn't affected.
    static const double ahead = set ? 1000 * std::atof(set) : 0;
    return double(duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count()) + ahead;
}

double TimeUtil::upTime()
{
#ifdef CLOCK_BOOTTIME
    constexpr clockid_t with_sleep = CLOCK_BOOTTIME;
#else
    constexpr clockid_t with_sleep = CLOCK_MONOTONIC;
#endif
    timespec time{};
    ::clock_gettime(with_sleep, &time);
    // 12 s and 500000000 ns give 12500.
    return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
}

std::string TimeUtil::yyyyMMdd(double seconds)
{
    return local(seconds, date_format.c_str());
}
std::string TimeUtil::HHmm(double seconds)
{
    return local(seconds, "%H:%M");
}

std::string TimeUtil::HHmmss(double seconds)
{
    return local(seconds, "%H:%M:%S");
}
