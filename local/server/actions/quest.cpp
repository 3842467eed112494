#include "Actions.h"
#include "Rewards.h"

namespace {

enum State { BeforeIntro = 1, BeforeAccept, Progress, Ready, Complete };
constexpr int group_complete = 2;

Record questOf(const World& world, const Query& query)
{
    for (const Record& quest : world.all("quest"))
        if (quest["group_id"] == query.number("quest_id") && quest["seq"] == query.number("quest_seq")) return quest;
    return {};
}

const Actions quests{
    {"quest/QuestList",
     [](World& world, const Query&, Reply& reply) {
         for (const Record& quest : world.all("quest")) reply.add(quest);
     }},
    {"quest/doCheckIntro",
     [](World& world, const Query& query, Reply& reply) {
         const Record quest = questOf(world, query);
         if (!quest) return reply.refuse("invalid_quest");
         if (quest["seq_state"] < Progress) quest["seq_state"] = Progress;
         quest.node().remove_child("script");
         reply.add(quest);
     }},
    {"quest/doCheckReach",
     [](World& world, const Query& query, Reply& reply) {
         const Record quest = questOf(world, query);
         const std::string slot = query.text("idx");
         if (!quest || slot.size() != 1 || slot < "1" || slot > "4") return reply.refuse("invalid_quest");
         quest["count" + slot] = int(quest["max_count" + slot]);
         reply.add(quest);
     }},
    {"quest/doCheckReady",
     [](World& world, const Query& query, Reply& reply) {
         const Record quest = questOf(world, query);
         if (!quest) return reply.refuse("invalid_quest");
         quest["seq_state"] = Ready;
         reply.add(quest);
     }},
    {"quest/doCheckComplete",
     [](World& world, const Query& query, Reply& reply) {
         const Record quest = questOf(world, query);
         if (!quest || quest["seq_state"] != Ready) return reply.refuse("invalid_quest");
         quest["seq_state"] = Complete;
         quest["group_state"] = group_complete;
         give(world, quest["reward"].text(), reply);
         reply.add(quest);
     }},
};

} // namespace
