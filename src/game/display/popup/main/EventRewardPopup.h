#pragma once

#include "game/display/popup/main/RankRewardPopup.h"

/// What the ranks of the defence event win. The player takes his part when it is over.
class EventRewardPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};
