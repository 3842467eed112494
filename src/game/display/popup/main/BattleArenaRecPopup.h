#pragma once

#include "game/display/popup/Popup.h"

/// The player's battles in the arena, the newest first.
class BattleArenaRecPopup : public Popup {
public:
    using Popup::Popup;

    static void load(); ///< loads the latest battles, then opens the popup

    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;
};
