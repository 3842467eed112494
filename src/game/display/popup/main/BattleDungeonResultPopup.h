#pragma once

#include "game/display/popup/main/BattleResultPopup.h"

/// Shown after a battle in the dungeon, with the floor and the number of attempts.
class BattleDungeonResultPopup : public BattleResultPopup {
public:
    using BattleResultPopup::BattleResultPopup;

    void onActivated(BattleResult result);

private:
    std::string hint() const override;
};

class BattleDungeonWinPopup : public BattleDungeonResultPopup {
    using BattleDungeonResultPopup::BattleDungeonResultPopup;
};

class BattleDungeonLosePopup : public BattleDungeonResultPopup {
    using BattleDungeonResultPopup::BattleDungeonResultPopup;
};
