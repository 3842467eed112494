// The steps of quests: their introduction, their goals and their rewards.

#include "Actions.h"
#include "Quests.h"
#include "Tables.h"

namespace {

Record questOf(const Turn& turn, int state)
{
    const Record quest = Quests::find(turn.world, turn.number("quest_id"), turn.number("quest_seq"));
    turn.need(quest && quest["seq_state"] <= state, "invalid_access");
    return quest;
}

bool hasGoal(const Record& row)
{
    return !row["cond1"].text().empty();
}

/// Adds what the player has done in the lessons to the counts of the quests that begin after the tutorial. Otherwise, a
/// player who has just won five battles would read "Fight a battle (0/1)".
void countLessons(World& world)
{
    Reply unsent("en"); // the answer contains the quests as they are after all counts
    for (const Record& row : Tables::rows("quests"))
        if (Quests::isLesson(row) && hasGoal(row))
            Quests::count(world, row["cond1"].text(), unsent.root(), row["max_count1"]);
    Quests::count(world, "HeroTrainCount", unsent.root()); // the player has trained a hero with a book
}

/// Gives the reward of a quest's step and begins the next steps. Adds the next steps to the answer's element `next`, or
/// to the answer itself if `next` is null.
void complete(Turn& turn, const Record& quest, const char* next)
{
    const Record row = Quests::row(quest);
    quest["seq_state"] = Quests::Complete;
    turn.give(Quests::rewardOf(row));
    const bool ends_tutorial = Quests::isLesson(row) && !hasGoal(row);
    if (ends_tutorial) turn.the("player")["tutorial"] = 1;
    Quests::write(quest, turn.answer());
    const Records begun = Quests::begin(turn.world);
    if (ends_tutorial) {
        countLessons(turn.world);
        for (const Record& each : begun) // announcing them would cover the reward with toasts
            if (Quests::isDone(each)) each["seq_state"] = Quests::Ready;
    }
    for (const Record& each : begun) Quests::write(each, next ? turn.answer().the(next) : turn.answer());
}

const Actions quests{
    {"quest/QuestList", Actions::Question,
     [](Turn& turn) {
         for (const Record& quest : Quests::open(turn.world)) Quests::write(quest, turn.answer());
     }},
    {"quest/doCheckIntro",
     [](Turn& turn) {
         const Record quest = questOf(turn, Quests::Complete);
         if (quest["seq_state"] < Quests::Progress) quest["seq_state"] = Quests::Progress;
         Quests::write(quest, turn.answer());
     }},
    {"quest/doCheckReach", // the client reports that the player has reached a goal, such as a level
     [](Turn& turn) {
         const Record quest = questOf(turn, Quests::Ready);
         const std::string slot = std::to_string(turn.number("idx"));
         quest["count" + slot] = Quests::row(quest)["max_count" + slot];
         Quests::write(quest, turn.answer());
     }},
    {"quest/doCheckReady",
     [](Turn& turn) {
         const Record quest = questOf(turn, Quests::Ready), row = Quests::row(quest);
         turn.need(Quests::isDone(quest), "no_reward_cond");
         turn.answer("script", ""); // without this, the client would repeat the dialogue of an earlier answer
         if (Quests::isLesson(row) && hasGoal(row)) return complete(turn, quest, nullptr);
         quest["seq_state"] = Quests::Ready;
         Quests::write(quest, turn.answer());
     }},
    {"quest/doCheckComplete",
     [](Turn& turn) {
         const Record quest = questOf(turn, Quests::Ready);
         turn.need(quest["seq_state"] == Quests::Ready, "no_reward_cond");
         turn.answer("script", "");
         complete(turn, quest, "new_quest_list");
     }},
};

} // namespace
