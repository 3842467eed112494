#include "game/display/page/sub/QuestPage.h"

#include "game/display/GameView.h"
#include "game/display/PageQuest/CSlotQuest.h"
#include "game/logic/QuestLogic.h"

const Announce<QuestPage> announced{{.key = "quest", .level = 2, .back_to = "frame", .tracked_as = "임무 화면"}};

namespace {

using QuestsOfTab = QuestData::QuestList (*)();
constexpr QuestsOfTab quests_of_tabs[] = {QuestData::getQuestListNormal, QuestData::getQuestListDaily,
                                          QuestData::getQuestListEvent, QuestData::getQuestListEventSe};

} // namespace

void QuestPage::onCreated()
{
    const auto choose = [this] {
        onChanged();
        list.toTop();
    };
    tabs.onChosen(choose, {"", "daily", "daily", "daily"}); // a beginner has but the road
}

void QuestPage::onActivated()
{
    QuestLogic::loadQuestList(false);
    onChanged();
}

void QuestPage::onChanged()
{
    for (int tab = 0; tab < int(std::size(quests_of_tabs)); ++tab)
        tabs.setBadge(tab, QuestData::getCompleQuestExistTab(tab + 1) == QuestData::RewardWaits);
    list.fill(quests_of_tabs[tabs.chosen()](), [this](CSlotQuest& row, const std::shared_ptr<Quest>& quest) {
        row.Build(quest);
        for (CSlotAsset* cell : row.instSlot) tips.tellAbout(*cell);
    });
}
