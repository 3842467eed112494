#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/AttendanceSlot.h"

/// What each day that the player comes brings. Today's reward is stamped, and goes to the mailbox.
class AttendancePopup : public Popup {
public:
    using Popup::Popup;

    using Days = std::vector<std::shared_ptr<const AttendanceModel>>;

    static void attend(); ///< asks the server to count today, and shows it

    void onCreated() override;
    void onActivated(Days days, int rewarded); ///< `rewarded` isn't 0 when the player has just earned it
    void onDeactivated() override;

private:
    AttendanceSlot& instSlotBundle = part("instSlotBundle");
    bool has_earned_ = false;
};
