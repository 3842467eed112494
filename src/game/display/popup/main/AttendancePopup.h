#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/AttendanceSlot.h"

/// What each day that the player comes brings. Today's reward is stamped, and goes to the mailbox.
class AttendancePopup : public With<Popup, std::vector<std::shared_ptr<AttendanceModel>>, int, bool> {
public:
    using With::With;

    using Days = std::vector<std::shared_ptr<AttendanceModel>>;

    /// `rewarded` isn't 0 when the player has just earned a day's reward. `is_first`: other news follow.
    static void load(const Days& days, int rewarded, bool is_first);
    static void attend(bool is_first = false); ///< asks the server to count today, and shows it

    void onCreated() override;
    void onActivated(Days days, int rewarded, bool is_first) override;
    void gotoClose() override;

private:
    AttendanceSlot& instSlotBundle = part("instSlotBundle");
    bool has_earned_ = false, is_first_attendance = false;
};
