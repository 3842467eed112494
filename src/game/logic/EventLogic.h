#pragma once

/// The actions on the defence events.
class EventLogic {
public:
    static void getEventinfo(); ///< when the event page opens, and at the end of an event's countdown
};
