#pragma once

#include "game/display/PopupCalendar/CalendarSlot.h"
#include "game/display/popup/Popup.h"

/// A month with the days and results of the boss raids, or with the days of the guilds' conquest.
class CalendarPopup : public Popup {
public:
    using Popup::Popup;

    enum View { OfRaid = 1, OfConquest };

    static void load(View view);

    void onActivated(int view);
};
