#pragma once

#include "game/data/bean/Quest.h"
#include "lib/Updater.h"

/// The player's quests. The server decides which quest conditions are met.
class QuestData {
public:
    using QuestList = std::vector<std::shared_ptr<Quest>>;

    /// The states of a quest badge.
    enum Badge { NoQuest, RewardWaits, InProgress };

    static inline UpdaterOf<const Quest&, int /* slot */> condition_met;
    static inline UpdaterOf<const Quest&> all_met;

    static QuestList quest_list; ///< in the order of the quest screen

    /// Returns the `qcode` of each running quest that has a condition named `name` or `second_name`.
    static std::vector<int> progress(const std::string& name, const std::string& second_name = "");

    static void progressUpdate(const Element& answer); ///< updates the quests in the answer
    static void updateQuest(const Element& quest, bool sort = true);
    static void reload(const Element& answer); ///< replaces the whole list
    static void questReachCheckFull();         ///< checks the conditions that depend on the player's state
    static void sortList();

    static QuestList getQuestListNormal();
    static QuestList getQuestListDaily();
    static QuestList getQuestListEvent();
    static QuestList getQuestListEventSe();
    static Badge getCompleQuestExist();
    static Badge getCompleQuestExistTab(int tab); ///< `tab`: 1 normal, 2 daily, 3 event, 4 second event
};
