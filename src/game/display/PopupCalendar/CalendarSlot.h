#pragma once

#include "platform/Classes.h"

/// A day of the calendar.
class CalendarSlot : public Clip {
public:
    using Clip::Clip;

    enum Kind { Outside, Plain, Raid, Conquest };

    void Build(int day, Kind kind, char result); ///< `result` of a raid: '1' won, '9' lost
};
