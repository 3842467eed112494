/*
 * Keeps the player's quests in two containers that share the same `Quest` objects: a sorted list
 * for the screens and a map that finds a quest by its `qseq`. Quest elements from the server pass
 * through `updateQuest()`, which stores the data, passes on the lesson and then runs the two
 * checks. The checks change no quest; they only tell the listeners of `condition_met` and
 * `all_met` what the current data implies. The lists for the tabs are filtered copies, and the
 * badges are derived from such lists.
 */
#include "game/data/QuestData.h"

#include <algorithm>
#include <map>

#include "game/Ui.h"
#include "game/common/InterDevice.h"
#include "game/data/PlayerScoped.h"
#include "game/data/QuestReach.h"

QuestData::QuestList QuestData::quest_list;

namespace {

constexpr int tutorial_group = 1, daily_group = 10;

std::map<int, std::shared_ptr<Quest>> quest_map; ///< by Quest::qseq
const PlayerScoped of_player(QuestData::quest_list, quest_map);

/// The names of the tutorial's steps for the analytics.
constexpr const char* tutorial_steps[] = {
    "1.신전-우정소환", "2.신전-영웅계약",  "3.영웅배치",  "4.디펜스1",
    "5.창고-장비교환", "6.영웅-자동장비",  "7.디펜스2",   "8.훈련-즉시훈련",
    "9.디펜스3",       "10.훈련-타워승급", "11.디펜스4",  "12.강화-장비강화",
    "13.디펜스5",      "14.창고-영웅교환", "15.영웅배치", "16.임무-튜토리얼 종료"};

// Nothing here records that a condition was reported, so each call reports it again until the
// quest's own data says that it is reached.
void checkReach(const Quest& quest)
{
    if (quest.seq_state != Quest::STATE_PROGRESS) return;
    int slot = 0;
    for (const Quest::Condition& condition : quest.conditions()) {
        // Counts from 1 and includes conditions of other types. If the first condition isn't a
        // "Reach" one and the second is met, slot 2 is reported.
        ++slot;
        if (condition.type == "Reach" && !condition.reached() && QuestReach::of(condition).met)
            QuestData::condition_met.update(quest, slot);
    }
}

void checkEnd(const Quest& quest)
{
    // `seq` counts from 1 and the array from 0, so step 16 reads index 15. The range test must
    // come first, because a tutorial group with more steps would read past the array.
    if (quest.group_id == tutorial_group && quest.seq_state == Quest::STATE_PREINTRO && quest.seq >= 1 &&
        quest.seq <= int(std::size(tutorial_steps)))
        InterDevice::call_google_analytics_send_eventTracker.update("튜토리얼", tutorial_steps[quest.seq - 1]);
    if (quest.seq_state != Quest::STATE_PROGRESS) return;
    const auto conditions = quest.conditions();
    // `all_of` is true for an empty list, so a running quest without conditions is reported at
    // once.
    if (std::all_of(conditions.begin(), conditions.end(), [](const auto& condition) { return condition.reached(); }))
        QuestData::all_met.update(quest);
}

template <class Test>
QuestData::QuestList taken(Test test)
{
    QuestData::QuestList list;
    std::copy_if(QuestData::quest_list.begin(), QuestData::quest_list.end(), std::back_inserter(list),
                 [&](const auto& quest) { return test(*quest); });
    return list;
}

QuestData::Badge badgeOf(const QuestData::QuestList& list)
{
    // A waiting reward outranks everything else, but only in a group that is in progress.
    const bool waits = std::any_of(list.begin(), list.end(), [](const auto& quest) {
        return quest->group_state == Quest::GSTATE_PROGRESS && quest->seq_state == Quest::STATE_READY;
    });
    return waits ? QuestData::RewardWaits : list.empty() ? QuestData::NoQuest : QuestData::InProgress;
}

} // namespace

std::vector<int> QuestData::progress(const std::string& name, const std::string& second_name)
{
    std::vector<int> codes;
    for (const auto& quest : quest_list) {
        if (quest->seq_state != Quest::STATE_PROGRESS) continue;
        const auto conditions = quest->conditions();
        // The names are tested one after the other, so a quest with conditions of both names adds
        // its code twice. The empty default of `second_name` is skipped, or else it would match
        // conditions without a name.
        for (const std::string& wanted : {name, second_name})
            if (!wanted.empty() && std::any_of(conditions.begin(), conditions.end(),
                                               [&](const auto& condition) { return condition.name == wanted; }))
                codes.push_back(quest->qcode);
    }
    return codes;
}

void QuestData::progressUpdate(const Element& answer)
{
    for (const Element& quest : answer.children("quest")) updateQuest(quest);
}

void QuestData::updateQuest(const Element& element, bool sort)
{
    // A `qseq` not seen before creates a null entry, which the next line fills with the object
    // that also goes into the list. Both containers must always receive the same object.
    auto& known = quest_map[element.integer("qseq")];
    if (!known) quest_list.push_back(known = std::make_shared<Quest>());
    // A copy of the pointer, not the reference into the map: it keeps the quest alive if a
    // listener called below reloads the quests and clears the map.
    const auto quest = known;
    // Must be read before `setData()`. It lets a quest that loses its tutorial in this update
    // still call `setLesson()`, with the empty text.
    const bool had_lesson = !quest->tutorial.empty();
    quest->setData(element);
    if (had_lesson || !quest->tutorial.empty())
        ui().setLesson(quest->tutorial,
                       quest->seq_state == Quest::STATE_PROGRESS || quest->seq_state == Quest::STATE_READY);
    checkReach(*quest);
    checkEnd(*quest);
    if (sort) sortList();
}

void QuestData::reload(const Element& answer)
{
    // The quests are created anew, so a pointer kept from before the reload no longer receives
    // updates. Sorting is put off until all quests are in; listeners called during the loop
    // therefore see a partial, unsorted list.
    quest_list.clear();
    quest_map.clear();
    for (const Element& quest : answer.children("quest")) updateQuest(quest, false);
    sortList();
}

void QuestData::questReachCheckFull()
{
    // Iterates over a copy, since a listener of `condition_met` may update quests, and adding to
    // or sorting `quest_list` would disturb a loop over it.
    const QuestList all = quest_list;
    for (const auto& quest : all) checkReach(*quest);
}

void QuestData::sortList()
{
    std::stable_sort(quest_list.begin(), quest_list.end(), [](const auto& a, const auto& b) {
        // Group state ascending, then quest state descending. With pairs of group and quest state,
        // (1,2), (1,3), (0,1) becomes (0,1), (1,3), (1,2). Equal pairs keep their previous order.
        return a->group_state != b->group_state ? a->group_state < b->group_state : a->seq_state > b->seq_state;
    });
}

QuestData::QuestList QuestData::getQuestListNormal()
{
    // Excludes only completed groups, whereas the other three lists require a group in progress.
    return taken([](const Quest& quest) {
        return quest.group_id != daily_group && quest.group_type != Quest::STATE_GROUP_EVENT &&
               quest.group_type != Quest::STATE_GROUP_EVENT2 && quest.group_state != Quest::GSTATE_COMPLETE;
    });
}

QuestData::QuestList QuestData::getQuestListDaily()
{
    return taken([](const Quest& quest) {
        return quest.group_id == daily_group && quest.group_state == Quest::GSTATE_PROGRESS;
    });
}

QuestData::QuestList QuestData::getQuestListEvent()
{
    return taken([](const Quest& quest) {
        return quest.group_type == Quest::STATE_GROUP_EVENT && quest.group_state == Quest::GSTATE_PROGRESS;
    });
}

QuestData::QuestList QuestData::getQuestListEventSe()
{
    return taken([](const Quest& quest) {
        return quest.group_type == Quest::STATE_GROUP_EVENT2 && quest.group_state == Quest::GSTATE_PROGRESS;
    });
}

QuestData::Badge QuestData::getCompleQuestExist()
{
    // Takes the unfiltered list, so a player whose groups are all complete gets `InProgress`, not
    // `NoQuest`.
    return badgeOf(quest_list);
}

QuestData::Badge QuestData::getCompleQuestExistTab(int tab)
{
    switch (tab) {
    case 1:
        return badgeOf(getQuestListNormal());
    case 2:
        return badgeOf(getQuestListDaily());
    case 3:
        return badgeOf(getQuestListEvent());
    case 4:
        return badgeOf(getQuestListEventSe());
    }
    return NoQuest;
}
