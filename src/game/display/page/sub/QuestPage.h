#pragma once

#include "game/control/ScrollObject.h"
#include "game/data/QuestData.h"
#include "game/display/PageQuest/CSlotQuest.h"
#include "game/display/Tooltip/CTooltipAsset.h"
#include "game/display/page/Page.h"

/// The player's quests in four tabs. Each row leads to where its goal is pursued, or gives its reward.
class QuestPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;

private:
    static constexpr int tabs = 4;

    void BuildActivated();
    void buildTabs();
    void choose(int tab);
    void gotoClose() override;

    DisplayObject& instBlank = part("instBlank");
    Clip& instPos = part("instPos");
    Clip& bar = part("bar");

    std::shared_ptr<ScrollObject> list_ = std::make_shared<ScrollObject>();
    std::shared_ptr<CTooltipAsset> tooltip_;
    int mCurTabIndex = 0;
    Registration quest_changes;
};
