#pragma once

#include <string_view>

#include "Record.h"

/// Dates and hours in local time. Days on which daylight saving time begins or ends have 23 or 25 hours.
namespace Calendar {

std::tm dateOf(double moment);

/// Whether fields with this name, such as "mail_at", contain a point in time. Such fields are corrected if the system
/// clock was wrong.
bool isMoment(std::string_view field);

/// Stores a time as whole seconds since 1970, which may not fit into an int: read it with `real()`. Throws if
/// `isMoment()` is false for the field.
void stamp(Record::Field field, double moment = secondsNow());

/// Returns the time of a full hour: at(15) is 15:00 today, at(15, 1) is 15:00 tomorrow. If `moment` is given, its day
/// is used instead of today.
double at(int hour, int days = 0, double moment = secondsNow());

int month(double moment = secondsNow()); ///< returns 202701 for January 2027
int today(double moment = secondsNow()); ///< returns a number that is different for each day
int daysOfMonth();                       ///< returns the number of days in the current month
int weekday(int day);                    ///< returns the weekday of a day in the current month; 0 is Sunday

} // namespace Calendar
