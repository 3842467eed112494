#pragma once

#include "game/display/popup/main/RankRewardPopup.h"

/// The rewards for the ranks in the guilds' conquest. Each member can collect a reward when the conquest is over.
class GcqRewardPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};
