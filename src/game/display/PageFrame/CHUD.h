#pragma once

#include "game/display/Simple/CDrovGuage.h"

/// The town's top bar: the player's name, level, silver and gold, with buttons to get more silver and gold.
class CHUD : public Clip {
public:
    explicit CHUD(const ArtNode& art);

    void Build();

    bool isTooltipShown() const { return instTooltipLv.visible; }
    void HideAllTooltip() { instTooltipLv.visible = false; }

private:
    void open(const char* page);

    TextField& text_name = part("text_name");
    TextField& text_level = part("text_level");
    TextField& text_money_silver = part("text_money_silver");
    TextField& text_money_gold = part("text_money_gold");
    CDrovGuage& instGuage = part("instGuage");
    Clip& instVip = part("instVip");
    TextField& text_vip = part("instVip.text_vip");
    Clip& instTooltipLv = part("instTooltipLv");
    TextField& tooltip_value = part("instTooltipLv.instTxt");
};
