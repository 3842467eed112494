#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/AttendanceSlot.h"

/// The rewards for each day on which the player visits the game. Today's gets a stamp and is sent to the mailbox.
class AttendancePopup : public Popup {
public:
    using Popup::Popup;

    using Days = std::vector<std::shared_ptr<const AttendanceModel>>;

    static void attend(); ///< reports today's visit to the server, then opens the popup

    void onCreated() override;
    void onActivated(Days days, int rewarded); ///< `rewarded` isn't 0 if the player has just earned a reward
    void onDeactivated() override;

private:
    AttendanceSlot& instSlotBundle = part("instSlotBundle");
    bool has_earned_ = false;
};
