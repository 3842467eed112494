#pragma once

#include "game/display/popup/main/RankRewardPopup.h"

/// What a raid brings by each player's best battle.
class BossRaidRewardNormalPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};

/// What a month's raids bring by all damage.
class BossRaidRewardSpecialPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};
