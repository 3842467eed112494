#include "Actions.h"
#include "Quests.h"

namespace {

Record questOf(const Turn& turn, int state)
{
    const Record quest = Quests::find(turn.world, turn.number("quest_id"), turn.number("quest_seq"));
    turn.need(quest && quest["seq_state"] <= state, "invalid_access");
    return quest;
}

const Actions quests{
    {"quest/QuestList",
     [](Turn& turn) {
         for (const Record& quest : Quests::open(turn.world)) Quests::tell(quest, turn.answer());
     }},
    {"quest/doCheckIntro",
     [](Turn& turn) {
         const Record quest = questOf(turn, Quests::Complete);
         if (quest["seq_state"] < Quests::Progress) quest["seq_state"] = Quests::Progress;
         Quests::tell(quest, turn.answer());
     }},
    {"quest/doCheckReach", // the player's own state has reached a goal
     [](Turn& turn) {
         const Record quest = questOf(turn, Quests::Ready);
         const std::string slot = std::to_string(turn.number("idx"));
         quest["count" + slot] = Quests::row(quest)["max_count" + slot];
         Quests::tell(quest, turn.answer());
     }},
    {"quest/doCheckReady",
     [](Turn& turn) {
         const Record quest = questOf(turn, Quests::Ready), row = Quests::row(quest);
         for (const std::string slot : {"1", "2", "3", "4"})
             turn.need(quest["count" + slot] >= row["max_count" + slot], "no_reward_cond");
         quest["seq_state"] = Quests::Ready;
         Quests::tell(quest, turn.answer());
         turn.answer("script", ""); // the client would say an older one's lines again
     }},
    {"quest/doCheckComplete",
     [](Turn& turn) {
         const Record quest = questOf(turn, Quests::Ready), row = Quests::row(quest);
         turn.need(quest["seq_state"] == Quests::Ready, "no_reward_cond");
         quest["seq_state"] = Quests::Complete;
         turn.give(row["reward"].text() + " " + row["basic_reward"].text());
         Quests::tell(quest, turn.answer());
         turn.answer("script", "");
         for (const Record& next : Quests::begin(turn.world)) Quests::tell(next, turn.answer().the("new_quest_list"));
         if (row.is("group_type", "Daily"))
             Quests::count(turn.world, turn.numbers("quest"), "CompleteDailyQuestCount",
                           turn.answer().the("daily_quest_chk"));
     }},
};

} // namespace
