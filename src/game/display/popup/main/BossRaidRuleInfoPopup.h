#pragma once

#include "game/display/popup/Popup.h"

/// The rules of the boss raid.
class BossRaidRuleInfoPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated() override;
};
