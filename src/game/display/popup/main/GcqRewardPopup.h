#pragma once

#include "game/display/popup/main/RankRewardPopup.h"

/// What the ranks of the guilds' conquest win. Each member takes his part when it is over.
class GcqRewardPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};
