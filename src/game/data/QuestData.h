#pragma once

#include "game/data/bean/Quest.h"
#include "lib/Updater.h"

/// The player's quests. The server decides what is done; the client tells it which quests an action may advance, and
/// asks when it sees a condition met: QuestLogic listens for that.
class QuestData {
public:
    using QuestList = std::vector<std::shared_ptr<Quest>>;

    /// What the quest badges show.
    enum Badge { NoQuest, RewardWaits, InProgress };

    static inline UpdaterOf<const Quest&, int /* slot */> condition_met;
    static inline UpdaterOf<const Quest&> all_met;

    static QuestList quest_list; ///< in the order that the quest screen shows

    /// The codes of the quests that an action of this name, or of the second one, may advance.
    static std::vector<int> progress(const std::string& code, const std::string& second_code = "");

    static void progressUpdate(const Element& answer); ///< every quest that the answer brings
    static void updateQuest(const Element& quest, bool sort = true);
    static void reload(const Element& answer); ///< the whole list anew
    static void questReachCheckFull();         ///< after the player's own state has changed
    static void sortList();

    static QuestList getQuestListNormal();
    static QuestList getQuestListDaily();
    static QuestList getQuestListEvent();
    static QuestList getQuestListEventSe();
    static Badge getCompleQuestExist();
    static Badge getCompleQuestExistTab(int tab); ///< 1 normal, 2 daily, 3 event, 4 second event
};
