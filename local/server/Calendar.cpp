#include "Calendar.h"

#include <algorithm>
#include <cstdint>
#include <stdexcept>
#include <string>

namespace {

/// Normalises a date, and sets its time to noon. Midnight doesn't exist on every day: daylight saving time can skip it.
std::tm noonOf(std::tm day)
{
    day.tm_hour = 12;
    std::mktime(&day);
    return day;
}

} // namespace

std::tm Calendar::dateOf(double moment)
{
    const auto seconds = std::time_t(moment);
    return *std::localtime(&seconds);
}

bool Calendar::isMoment(std::string_view field)
{
    constexpr std::string_view others[] = {"last_login",       "began",      "ended",   "time", "special_start_date",
                                           "special_end_date", "next_start", "next_end"};
    return field.ends_with("_at") || std::ranges::count(others, field) > 0;
}

void Calendar::stamp(Record::Field field, double moment)
{
    if (!isMoment(field.name()))
        throw std::logic_error("\"" + std::string(field.name()) + "\" holds no moment: its name must end in _at");
    // Rounded down, so that the current time isn't stored as a time in the future.
    field = std::to_string(std::int64_t(moment));
}

double Calendar::at(int hour, int days, double moment)
{
    std::tm time = dateOf(moment);
    time.tm_mday += days;
    time.tm_hour = hour;
    time.tm_min = time.tm_sec = 0;
    time.tm_isdst = -1;
    return double(std::mktime(&time));
}

int Calendar::month(double moment)
{
    const std::tm date = dateOf(moment);
    return (date.tm_year + 1900) * 100 + date.tm_mon + 1;
}

int Calendar::today(double moment)
{
    constexpr int hour = 3600;
    return int(at(0, 0, moment) / hour);
}

int Calendar::daysOfMonth()
{
    std::tm last = dateNow();
    ++last.tm_mon;
    last.tm_mday = 0; // day 0 is the last day of the month before
    return noonOf(last).tm_mday;
}

int Calendar::weekday(int day)
{
    std::tm date = dateNow();
    date.tm_mday = day;
    return noonOf(date).tm_wday;
}
