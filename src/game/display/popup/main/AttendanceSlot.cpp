/*
 * Fills the board's cells with the daily rewards, in order, and stamps those already earned. A
 * single stamp effect, kept between calls, is moved onto the reward earned now. Surplus days or
 * cells are left out.
 */
#include "game/display/popup/main/AttendanceSlot.h"

#include "game/display/Effect/AttendanceStampEffect.h"

const Announce<AttendanceSlot> announced;

void AttendanceSlot::Build(const std::vector<std::shared_ptr<const AttendanceModel>>& days, int stamped, int earned)
{
    constexpr double middle_x = 45, middle_y = 50;

    Clean();
    for (int i = 0; i < int(std::min(days.size(), cells().size())); ++i) {
        CSlotAsset& cell = *cells()[i];
        cell.BuildOnObject(days[i]->rewardObject);
        if (i < stamped) cell.ShowStamp();
    }
    updateSelection();
    // Hides the stamp of an earlier call, because the next line returns when no valid cell is
    // earned.
    if (stamp_) stamp_->visible = false;
    if (earned < 0 || earned >= int(cells().size())) return;
    if (!stamp_) {
        stamp_ = Classes::make<AttendanceStampEffect>();
        stamp_->ignorePointer();
        add(stamp_);
    }
    stamp_->x = cells()[earned]->x + middle_x;
    stamp_->y = cells()[earned]->y + middle_y;
    stamp_->onActivated();
}
