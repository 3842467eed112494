/*
 * Shows the quests of the chosen tab and marks the tabs in which a reward waits. A table links
 * each tab to the function that supplies its quests and to its renewal text. Opening the page,
 * choosing a tab and changed data all end in `onChanged`, which redraws from `QuestData`.
 */
#include "game/display/page/sub/QuestPage.h"

#include "game/display/GameView.h"
#include "game/display/PageQuest/CSlotQuest.h"
#include "game/logic/QuestLogic.h"
#include "lib/L.h"

const Announce<QuestPage> announced{{.key = "quest", .level = 2, .back_to = "frame", .tracked_as = "임무 화면"}};

namespace {

struct Tab {
    QuestData::QuestList (*quests)();
    const char* renewal; ///< key of the text that says when new quests come
};
// The position is the tab's index, so the order must match the tabs on the page and the keys in
// `onCreated`.
constexpr Tab tabs_of_quests[] = {{QuestData::getQuestListNormal, ""},
                                  {QuestData::getQuestListDaily, "UI_BATTLE_DAY_REWARD_TEXT_MSG_REFRESH"},
                                  {QuestData::getQuestListEvent, "UI_QUEST_PAGE_TEXT_MSG_EVERY_WEEK"},
                                  {QuestData::getQuestListEventSe, "UI_QUEST_PAGE_TEXT_MSG_EVERY_SEASON"}};

} // namespace

void QuestPage::onCreated()
{
    const auto choose = [this] {
        onChanged();
        list.toTop();
    };
    tabs.onChosen(choose, {"always", "daily", "daily", "daily"}); // the tutorial can lock the "daily" tabs
}

void QuestPage::onActivated()
{
    QuestLogic::loadQuestList(false);
    // Fills the page from the data at hand, without waiting for the request above.
    onChanged();
}

void QuestPage::onChanged()
{
    // All tabs are checked, not just the chosen one. `QuestData` counts them from 1, hence the
    // added 1.
    for (int tab = 0; tab < int(std::size(tabs_of_quests)); ++tab)
        tabs.setBadge(tab, QuestData::getCompleQuestExistTab(tab + 1) == QuestData::RewardWaits);
    const Tab& tab = tabs_of_quests[tabs.chosen()];
    text_renewal.setText(L::g(tab.renewal));
    list.fill(tab.quests(), [this](CSlotQuest& row, const std::shared_ptr<Quest>& quest) {
        row.Build(quest);
        for (CSlotAsset* cell : row.instSlot) tips.addTo(*cell);
    });
}
