/*
 * Draws one calendar day, with a different background for event days, plain days and days outside
 * the month, whose number stays blank.
 */
#include "game/display/PopupCalendar/CalendarSlot.h"

#include "platform/Leaves.h"
#include "platform/TextField.h"

const Announce<CalendarSlot> announced;

void CalendarSlot::Build(int day, Kind kind, char result)
{
    constexpr char won = '1', lost = '9';

    const bool is_event = kind == Raid || kind == Conquest;
    part<Panel>("mcBg").setLook(is_event ? "row-chosen" : kind == Plain ? "row" : "well");
    part<TextField>("mcDay").setText(kind == Outside ? "" : std::to_string(day));
    auto& mark = part<Panel>("mcText");
    mark.visible = is_event;
    mark.setLook(kind == Conquest ? "icon-guild" : "icon-rp");
    auto& stamp = part<Panel>("mcStamp");
    // Only a raid with a known result gets a stamp; for another character, such as '0', it stays
    // hidden.
    stamp.visible = kind == Raid && (result == won || result == lost);
    stamp.setLook(result == won ? "depth-done" : "raid-lost");
}
