#pragma once

#include "game/display/popup/main/RankRewardPopup.h"

/// The daily rewards for the ranks in the player's league, and the player's own reward.
class BattleArenaDayRewardPopup : public RankRewardPopup {
public:
    explicit BattleArenaDayRewardPopup(const ArtNode& art);

    void onChanged() override;

private:
    void claim() override;
};
