#pragma once

#include "game/data/bean/Raid.h"
#include "game/display/popup/Popup.h"

/// Shown when the raid is over. Tells whether the boss was defeated, and the player's rank.
class BossRaidEndPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(Raid::Status status);
    void onChanged() override; ///< updates the player's rank, which can arrive after the popup has opened
};
