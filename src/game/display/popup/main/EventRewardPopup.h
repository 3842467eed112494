#pragma once

#include "game/display/popup/main/RankRewardPopup.h"

/// The rewards for the ranks in the defence event. The player can collect their reward when the event is over.
class EventRewardPopup : public RankRewardPopup {
public:
    using RankRewardPopup::RankRewardPopup;

    void onChanged() override;

private:
    void claim() override;
};
