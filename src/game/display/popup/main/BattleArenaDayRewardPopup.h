#pragma once

#include "game/display/popup/main/RankRewardPopup.h"

/// What the ranks of the player's league receive each day, and where his own reward waits.
class BattleArenaDayRewardPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};
