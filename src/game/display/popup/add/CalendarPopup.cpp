/*
 * Fills a calendar of one month with either raids or conquests. `monthOf()` brings both sources
 * into one shape, `load()` uses it to check that there is a schedule, and `onActivated()` reads it
 * again to fill the slots.
 */
#include "game/display/popup/add/CalendarPopup.h"

#include "game/data/Conquest.h"
#include "game/data/GameData.h"
#include "game/data/RaidData.h"
#include "game/data/bean/Gcq.h"
#include "game/display/popup/main/SimplePopup.h"
#include "lib/L.h"

const Announce<CalendarPopup> announced{{.key = "calendar"}};

namespace {

struct Month {
    int month, last_day; ///< `month` is 0 in January
    // Maps a day to the number of its event, counted from 1. The event's character in `result`
    // stands one place lower.
    std::map<int, int> days;
    std::string result;
};

Month monthOf(int view)
{
    const Raid& raid = RaidData::raid;
    if (view == CalendarPopup::OfRaid) return {raid.month, raid.last_day, raid.day_map, raid.result};
    const auto conquest = GameData::guildwar.chkGcqMain();
    // Without a conquest, `last_day` is 0, which `load()` takes as no schedule.
    return conquest ? Month{conquest->month, conquest->last_day, conquest->day_map, ""} : Month{};
}

} // namespace

/// Opens the calendar, or tells the player that there is no schedule.
void CalendarPopup::load(View view)
{
    if (monthOf(view).last_day > 0) return open<CalendarPopup>(view);
    SimplePopup::load(
        L::g(view == OfRaid ? "UI_PAGE_BATTLE_TEXT_MSG_NO_SCHEDULE" : "UI_PAGE_GUILDWAR_JOIN_TEXT_MSG_NONE"));
}

void CalendarPopup::onActivated(int view)
{
    constexpr int cells = 31;

    const Month month = monthOf(view);
    part<DisplayObject>("instResults").visible = view == OfRaid;
    part<TextField>("text_month").setText(std::to_string(month.month + 1));
    for (int day = 1; day <= cells; ++day) {
        const auto place = month.days.find(day);
        const bool is_event = place != month.days.end();
        // A day with the value 3 reads `result[2]`. If `result` has only two characters, the check
        // below yields '0' instead, as it does for conquests, whose `result` is empty.
        const auto nth = std::size_t(is_event ? place->second - 1 : 0);
        part<CalendarSlot>("instSlot" + std::to_string(day))
            .Build(day,
                   day > month.last_day ? CalendarSlot::Outside
                   : !is_event          ? CalendarSlot::Plain
                   : view == OfRaid     ? CalendarSlot::Raid
                                        : CalendarSlot::Conquest,
                   is_event && nth < month.result.size() ? month.result[nth] : '0');
    }
}
