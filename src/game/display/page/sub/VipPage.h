#pragma once

#include "game/display/PageVip/CSlotVip.h"
#include "game/display/page/Page.h"

/// The VIP levels, one at a time, and how far the player is from his next.
class VipPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override; ///< at the player's own level
    void onChanged() override;   ///< at the level that is shown, or at a new one of the player's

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
