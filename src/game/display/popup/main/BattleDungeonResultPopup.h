#pragma once

#include "game/display/popup/main/BattleResultPopup.h"

/// A battle of the dungeon is over: which floor it was, and how often the player has tried it.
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
