#pragma once

#include "game/data/bean/Raid.h"
#include "game/display/popup/Popup.h"

/// The raid is over: whether the boss has fallen, and where the player stands.
class BossRaidEndPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(Raid::Status status);
    void onChanged() override; ///< his rank is known a moment later
};
