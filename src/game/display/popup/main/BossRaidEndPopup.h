#pragma once

#include "game/data/bean/Raid.h"
#include "game/display/popup/Popup.h"

/// The raid is over: whether the boss has fallen, and where the player stands.
class BossRaidEndPopup : public With<Popup, int> {
public:
    using With::With;

    static void load(Raid::Status status);

    void onCreated() override;
    void onActivated(int status) override;
    void onChanged() override; ///< his rank is known a moment later
};
