// The defence event's ranking and reward, and the gifts for new players and for each day. The event's battles are in
// defence.cpp.

#include "Actions.h"
#include "Events.h"
#include "Tables.h"

namespace {

// The ranking reward can be taken only after the defence event, while the other gifts depend on
// the player's own record. Each action makes its checks before it gives anything, and marks the
// gift as taken in the same request.
const Actions events{
    {"event/EventInfo", Actions::Question,
     [](Turn& turn) {
         Events::write(turn.world, turn.answer());
         turn.answer("event_player_list", {turn.the("event_player")});
     }},
    {"event/EventRankList", Actions::Question, [](Turn& turn) { Events::writeRanking(turn.world, turn.answer()); }},
    {"event/doGetReward",
     [](Turn& turn) {
         const Record standing = turn.the("event_player"), won = Events::reward(turn.world);
         // The standing belongs to one event, so a request that names another event is refused.
         turn.need(standing["event_id"] == turn.number("event_id"), "no_event_cond");
         turn.need(!Events::runs(turn.world), "no_event_reward_cond");
         // `status` is 0 until the reward is taken. It is set to 1 before the answer, so the
         // client sees the new state.
         turn.need(standing["status"] == 0, "already_get_event_reward");
         turn.need(bool(won), "no_reward_rank_cond");
         standing["status"] = 1;
         turn.give(won["reward"].text());
         turn.answer(standing);
     }},
    {"player/getEventFirstReward",
     [](Turn& turn) {
         const Record player = turn.the("player"), rules = Events::due(player, "event_chk");
         turn.need(bool(rules), "no_event_cond");
         turn.need(player["event_remain"].isOver(), "event_first_remain_time");
         turn.give(rules["reward"].text());
         turn.answer().fill(rules);
         // The counter is raised first, because the next line looks up the rules for the raised
         // value. It then stores the number that these rules carry, which may differ from the
         // plain sum.
         player["event_chk"] += 1;
         player["event_chk"] = Events::due(player, "event_chk")["event_chk"];
         player["event_remain"] = "";
     }},
    {"player/getGoldenReward",
     [](Turn& turn) {
         const Record taken = Events::takeGolden(turn.world);
         turn.need(bool(taken), "golden_event_remain_time");
         turn.answer().fill(taken);
     }},
    {"event/doGetToastReward",
     [](Turn& turn) {
         const Record player = turn.the("player");
         // This gift has no countdown: the flag in the player's record allows it once.
         turn.need(player["toast_reward"] == 0, "already_get_event_reward");
         player["toast_reward"] = 1;
         turn.give("i1*10");
     }},
};

} // namespace
