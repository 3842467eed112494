#pragma once

#include "game/display/popup/main/BattleResultPopup.h"

/// A battle of the arena is over: the player's new place in his league.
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
