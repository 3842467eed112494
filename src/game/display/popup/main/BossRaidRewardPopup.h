#pragma once

#include "game/display/popup/main/RankRewardPopup.h"

/// The rewards of a single raid. Players are ranked by the damage of their best battle.
class BossRaidRewardNormalPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};

/// The rewards of a month's raids. Players are ranked by their total damage.
class BossRaidRewardSpecialPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};
