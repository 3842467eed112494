#pragma once

#include "game/display/PageBattleStore/CSlotStore.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Tooltip/CellTips.h"
#include "game/display/page/Page.h"
#include "platform/List.h"

/// The store where players spend the leagues' medals and soul stones, with one tab for each currency.
class BattleStorePage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    Tabs& tabs = part("tabs");
    List& list = part("list");
    Panel& instIconBattleMedal = part("instIconBattleMedal");
    TextField& text_medal_count = part("text_medal_count");
    DisplayObject& instOwnMedals = part("instOwnMedals");
    TextField& text_own_medals = part("instOwnMedals.text_own_medals");
    CellTips tips{*this};
};
