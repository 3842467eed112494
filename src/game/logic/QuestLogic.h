#pragma once

#include <memory>
#include <vector>

#include "game/data/bean/Quest.h"

/// Moves the player's quests on: the server decides each step, and the client asks for it. What quests have to say is
/// queued for the dialog page.
class QuestLogic {
public:
    using Dialog = std::vector<std::shared_ptr<QuestDialogLog>>;

    static Dialog pop_list; ///< the last queue that was built

    static void loadQuestList(bool first = true);
    static void checkReach(int quest_id, int quest_seq, int slot, int value1 = 0, int value2 = 0);
    static void checkReady(int quest_id, int quest_seq);
    static void checkIntro(int quest_id, int quest_seq);
    static void checkComplete(int quest_id, int quest_seq);

    static void showQuestPop(); ///< opens the dialog page when there is something to say
};
