#pragma once

#include "game/display/Slot/CSlotAssetBundle.h"
#include "platform/Button.h"
#include "platform/Scroll.h"

/// The benefits of a VIP level, and its two rewards.
class CSlotVip : public Clip {
public:
    explicit CSlotVip(const ArtNode& art);

    void SetSprite(View& page); ///< adds the tooltips for tapped rewards to the page
    void Build(int level);

private:
    void buildReward(const std::string& code, CSlotAssetBundle& row);
    void buildState(Button& button, TextField& text, bool is_mine, bool waits);

    TextField& text_vip_level = part("text_vip_level");
    Scroll& benefits = part("benefits");
    TextField& text_benefit = part("benefits.text_benefit");
    CSlotAssetBundle& insReachRewardSLot = part("insReachRewardSLot");
    TextField& text_reach_reward = part("text_reach_reward");
    Button& btn_reach = part("btn_reach");
    CSlotAssetBundle& insDailyRewardSLot = part("insDailyRewardSLot");
    TextField& text_daily_reward = part("text_daily_reward");
    Button& btn_dialy = part("btn_dialy");

    int level_ = 0;
};
