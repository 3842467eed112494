#pragma once

#include <memory>
#include <vector>

#include "game/data/bean/Quest.h"

/// Advances the player's quests: the client requests each step, the server decides. The quests' dialogue lines are
/// queued for the dialogue page.
class QuestLogic {
public:
    using Dialog = std::vector<std::shared_ptr<QuestDialogLog>>;

    static Dialog pop_list; ///< the lines that `showQuestPop()` has collected for the dialogue page

    static void loadQuestList(bool first = true);
    static void checkReach(int quest_id, int quest_seq, int slot, int value1 = 0, int value2 = 0);
    static void checkReady(int quest_id, int quest_seq);
    static void checkIntro(int quest_id, int quest_seq);
    static void checkComplete(int quest_id, int quest_seq);

    static void showQuestPop(); ///< opens the dialogue page if there are any lines
};
