#pragma once

#include "game/display/popup/main/BattleResultPopup.h"

/// Shown after a battle in the arena, with the player's new rank.
class BattleArenaResultPopup : public BattleResultPopup {
public:
    using BattleResultPopup::BattleResultPopup;

    void onActivated(BattleResult result);

private:
    void refresh() override;
    std::string hint() const override;
};

class BattleArenaWinPopup : public BattleArenaResultPopup {
    using BattleArenaResultPopup::BattleArenaResultPopup;
};

class BattleArenaLosePopup : public BattleArenaResultPopup {
    using BattleArenaResultPopup::BattleArenaResultPopup;
};
