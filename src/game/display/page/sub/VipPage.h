#pragma once

#include "game/display/PageVip/CSlotVip.h"
#include "game/display/page/Page.h"

/// Shows one VIP level at a time, and the player's progress to the next one.
class VipPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override; ///< shows the player's own level, or level 1 if it is 0
    void onChanged() override;   ///< keeps the shown level, unless the player has reached a new one

private:
    void Build(int level);
    void buildProgress();

    CSlotVip& insMCSlotVip = part("insMCSlotVip");
    Button& btn_left = part("btn_left");
    Button& btn_right = part("btn_right");
    TextField& text_own_level = part("text_own_level");
    TextField& text_page = part("text_page");
    TextField& text_vip_tip = part("text_vip_tip");
    TextField& text_desc1 = part("text_desc1");
    TextField& text_desc2 = part("text_desc2");
    TextField& text_gauge = part("text_gauge");
    Area& insMaskVipGauge = part("insMaskVipGauge");

    int level_ = 0, own_level_ = 0;
};
