#pragma once

#include "game/display/popup/main/BattleResultPopup.h"

/// Shown after a battle against the raid's boss, with the damage.
class BossRaidResultPopup : public BattleResultPopup {
public:
    using BattleResultPopup::BattleResultPopup;

    void onActivated(BattleResult result);
    void onChanged() override { showHint(); }

private:
    std::string hint() const override;
};

class BossRaidWinPopup : public BossRaidResultPopup {
    using BossRaidResultPopup::BossRaidResultPopup;
};

class BossRaidLosePopup : public BossRaidResultPopup {
    using BossRaidResultPopup::BossRaidResultPopup;
};
