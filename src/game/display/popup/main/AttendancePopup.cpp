/*
 * Requests the day's attendance and, when the reply comes, opens a board with the rewards and
 * stamps. What was earned and whether this is the first showing are kept until gotoClose, which
 * uses them to choose the toast and the popups that follow.
 */
#include "game/display/popup/main/AttendancePopup.h"

#include <algorithm>
#include <cstdlib>

#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/popup/main/EventInfoPopup.h"
#include "game/display/popup/main/PremiumPopupNew.h"
#include "game/display/popup/main/VolatileBPopup.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/TownLogic.h"
#include "lib/L.h"

const Announce<AttendancePopup> announced{{.key = "attendance"}};

namespace {

/// Returns how many rewards on the attendance board are stamped. `attendance` is a month, followed by this number:
/// "2026124" means four stamps in December 2026.
int daysAttended()
{
    constexpr std::size_t month = 6;

    const std::string& attendance = GameData::player->attendance;
    // A string with nothing after the month gives 0 stamps.
    return attendance.size() > month ? std::atoi(attendance.c_str() + month) : 0;
}

} // namespace

void AttendancePopup::attend(bool is_first)
{
    TownLogic::doAttendance(
        [is_first](const Days& days, int rewarded) { open<AttendancePopup>(days, rewarded, is_first); });
}

void AttendancePopup::onCreated()
{
    instSlotBundle.SetSprite(*this);
}

void AttendancePopup::onActivated(Days days, int rewarded, bool is_first)
{
    // Entries for the same day keep the order in which they came.
    std::stable_sort(days.begin(), days.end(), [](const auto& a, const auto& b) { return a->day < b->day; });
    has_earned_ = rewarded != 0;
    is_first_ = is_first;
    const int attended = daysAttended();
    // The stamp just earned is already counted, so it is taken off: 4 stamps give 3 and 3, but 4
    // if nothing was earned now.
    if (has_earned_)
        instSlotBundle.Build(days, attended - 1, attended - 1);
    else
        instSlotBundle.Build(days, attended);
}

void AttendancePopup::gotoClose()
{
    if (has_earned_)
        VolatileBPopup::load(L::g("UI_POPUP_ATTENDANCE_REWARD_TEXT_MSG_SEND_TO_POST"), &PlayerLogic::shotNotice);
    Popup::gotoClose();
    if (!is_first_) return;
    open<PremiumPopupNew>();
    open<EventInfoPopup>();
}
