#pragma once

#include "game/display/popup/Popup.h"
#include "game/display/popup/main/AttendanceSlot.h"

/// The rewards for each day on which the player visits the game. Today's reward gets a stamp and is sent to the
/// mailbox.
class AttendancePopup : public Popup {
public:
    using Popup::Popup;

    using Days = std::vector<std::shared_ptr<const AttendanceModel>>;

    /// Reports today's visit to the server, then opens the popup. `is_first`: this is the first visit of the day, so
    /// the close button leads to the day's offers and events.
    static void attend(bool is_first = false);

    void onCreated() override;
    /// `rewarded` is 1 if the player gets today's reward now, and 0 if they already have it.
    void onActivated(Days days, int rewarded, bool is_first);
    void gotoClose() override;

private:
    AttendanceSlot& instSlotBundle = part("instSlotBundle");
    bool has_earned_ = false, is_first_ = false;
};
