#pragma once

#include <string_view>

#include "Record.h"

/// Days as people here have them: when summer time begins or ends, one is an hour shorter or longer.
namespace Calendar {

std::tm dateOf(double moment);

/// Whether a field of that name holds a moment. A game that was kept under a date ahead has all of them turned back.
bool isMoment(std::string_view field);

/// Notes a moment in whole seconds since 1970, which outgrow an int: real() reads them. Stops at a field that is none.
void stamp(Record::Field field, double moment = secondsNow());

/// When an hour strikes on the day of a moment, or so many days later.
double at(int hour, int days = 0, double moment = secondsNow());

int today();          ///< a number that each day has for itself
int daysOfMonth();    ///< of the present one
int weekday(int day); ///< of its days; 0 is Sunday

} // namespace Calendar
