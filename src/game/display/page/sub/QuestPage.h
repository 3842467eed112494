#pragma once

#include "game/data/QuestData.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/Tooltip/CellTips.h"
#include "game/display/page/Page.h"
#include "platform/List.h"

/// The player's quests in four tabs. Each row has a button that leads to the quest's goal or collects the reward.
class QuestPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    Tabs& tabs = part("tabs");
    List& list = part("list");
    TextField& text_renewal = part("text_renewal");
    CellTips tips{*this};
};
