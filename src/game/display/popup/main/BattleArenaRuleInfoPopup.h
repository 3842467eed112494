#pragma once

#include "game/display/popup/Popup.h"

/// The rules of the arena.
class BattleArenaRuleInfoPopup : public Popup {
public:
    using Popup::Popup;

    void onActivated() override;
};
