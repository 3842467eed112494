#pragma once

#include "game/display/popup/main/RankRewardPopup.h"

/// The rewards of a raid, by the rank of the player's best battle.
class BossRaidRewardNormalPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};

/// The rewards of a month's raids, by the rank of the player's total damage.
class BossRaidRewardSpecialPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};
