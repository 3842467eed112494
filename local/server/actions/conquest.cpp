// Conquests: their schedule, the lobbies, entering a war, and rewards. Requests during a war are answered by
// `Wars::answer()`.

#include "Actions.h"
#include "Conquests.h"
#include "Guilds.h"
#include "Wars.h"

namespace {

using enum Wars::State;

// Leads the player through a war: the schedule, a lobby while sides gather, the entry, and the
// reward for conquests. What is allowed depends on `Wars::state()`: joining needs no war or one
// that is over, leaving needs Gathering, and entering needs a war that has passed Gathering. Guild
// and player wars are joined by request and counted at once, whereas a clan war is joined by
// asking for its lobby and counted on entry. `kindOf()` therefore accepts only the first two
// kinds.
int kindOf(const Turn& turn)
{
    const int kind = turn.number("type");
    turn.need(kind == Wars::OfGuilds || kind == Wars::OfPlayers, "invalid_access");
    return kind;
}

const char* wordFor(const Record& war, const char* idle, const char* queued, const char* matched)
{
    // Five states become three words: None and Over count as idle, and Matched and Running share
    // one word. The callers supply the words because each lobby has its own.
    const Wars::State state = Wars::state(war);
    return state == Gathering ? queued : state == Matched || state == Running ? matched : idle;
}

void answerGuilds(Turn& turn)
{
    const Record war = Wars::of(turn.world, Wars::OfGuilds);
    Reply::Element element = turn.answer().the("pre");
    element.set("state", wordFor(war, "Idle", "Queue", "CQ"));
    Reply::Element list = element.the("slot_list");
    // The record of a finished war can still be found, so its sides are left out to show an empty
    // lobby together with "Idle".
    if (Wars::state(war) != Over)
        for (const Record& side : Wars::sides(war)) {
            Reply::Element slot = list.add("slot");
            slot.set("name", side["name"].text());
            slot.set("grade", side["grade"]);
        }
}

void answerPlayers(Turn& turn)
{
    const Record war = Wars::of(turn.world, Wars::OfPlayers);
    Reply::Element element = turn.answer().the("pre");
    element.set("state", wordFor(war, "none", "in_queue", "in_cq"));
    // This is the fixed size `Wars::players`, not the number of players who wait. Those are in the
    // list below.
    element.set("queue_size", Wars::players);
    Reply::Element list = element.the("player_list");
    if (Wars::state(war) != Over)
        for (const Record& seat : Wars::seats(war)) {
            Reply::Element player = list.add("player");
            player.set("name", seat["name"].text());
            player.set("level", seat["level"]);
        }
}

/// Answers with the player's clan war. A player without a war joins one first, if the schedule and the daily limit
/// allow it.
void answerClans(Turn& turn)
{
    Record war = Wars::of(turn.world, Wars::OfClans);
    const bool is_free = Wars::state(war) == None || Wars::state(war) == Over;
    if (is_free && Conquests::isOpen(turn.world, Wars::OfClans) && Conquests::mayJoin(turn.world, Wars::OfClans)) {
        // The join isn't counted here. That happens in "cq/Enter", so a player who only looks at
        // the lobby doesn't use up the daily limit.
        Wars::gather(turn.world, Wars::OfClans);
        // `war` still refers to the old war or to none, so it must be read again after joining.
        war = Wars::of(turn.world, Wars::OfClans);
    }
    turn.answer("player_state", Wars::state(war) == Running);
    // The names are sent only once the opponents are settled. While the war gathers, the client
    // gets just `player_state` 0.
    if (Wars::state(war) != Matched && Wars::state(war) != Running) return;
    int place = 0;
    for (const Record& side : Wars::sides(war))
        turn.answer(("clan" + std::to_string(++place)).c_str(), side["name"].text());
}

void join(Turn& turn)
{
    constexpr int least_grade = 3, least_level = 15;
    const int kind = kindOf(turn);
    const Wars::State state = Wars::state(Wars::of(turn.world, kind));
    // A finished war doesn't block a new one, but a war that gathers, is matched or runs does,
    // which also stops a second join of the same kind. The refusal is the same for guilds and
    // players.
    turn.need(state == None || state == Over, "guild_not_idle");
    turn.need(Conquests::isOpen(turn.world, kind), "invalid_access");
    if (kind == Wars::OfGuilds) {
        // The guild must exist before its grade is read on the next line.
        turn.need(bool(Guilds::own(turn.world)), "not_exist_guild");
        turn.need(Guilds::own(turn.world)["grade"] >= least_grade, "not_enough_grade");
    } else {
        turn.need(turn.the("player")["level"] >= least_level, "not_enough_level");
    }
    turn.need(Conquests::mayJoin(turn.world, kind), "not_enough_cq3_join");
    Wars::gather(turn.world, kind);
    // Counted at once, so that waiting in the lobby already uses the daily limit. `leave()` takes
    // this back.
    Conquests::count(turn.world, kind);
    if (kind == Wars::OfGuilds)
        answerGuilds(turn);
    else
        answerPlayers(turn);
}

void leave(Turn& turn)
{
    const int kind = kindOf(turn);
    // Once the sides are matched, nobody can leave: the state is then no longer Gathering.
    turn.need(Wars::state(Wars::of(turn.world, kind)) == Gathering,
              kind == Wars::OfGuilds ? "guild_not_queue" : "invalid_access");
    Wars::leave(turn.world, kind);
    // Undoes the count made by `join()`, so that leaving the queue doesn't cost one of the day's
    // wars.
    Conquests::count(turn.world, kind, -1);
    if (kind == Wars::OfGuilds)
        answerGuilds(turn);
    else
        answerPlayers(turn);
}

void answerWar(Turn& turn)
{
    const Record war = Wars::of(turn.world, kindOf(turn));
    // Without a current war, the answer has no `cq` element at all. This is also why the empty
    // idle word below is never sent.
    if (Wars::state(war) == None || Wars::state(war) == Over) return;
    Reply::Element element = turn.answer().the("cq");
    element.mark("id", war["id"]);
    element.set("map_id", war["land"]);
    element.set("state", wordFor(war, "", "Queue", "CQ"));
    element.set("open_remain", war["starts"]);
    Reply::Element list = element.the("faction_list");
    for (const Record& side : Wars::sides(war)) {
        Reply::Element faction = list.add("faction");
        faction.set("mark", std::to_string(int(side["banner"])));
        for (const char* field : {"id", "name", "grade"}) faction.set(field, side[field].text());
    }
}

const Actions conquest{
    {"cq/GcqInfo", Actions::Question,
     [](Turn& turn) { Conquests::writeSchedule(turn.world, Wars::OfGuilds, turn.answer()); }},
    {"gcq3/Gcq3Info", Actions::Question,
     [](Turn& turn) { Conquests::writeSchedule(turn.world, Wars::OfPlayers, turn.answer()); }},
    {"player/PlayerGcqInfo", Actions::Question, [](Turn& turn) { turn.answer(turn.the("player_gcq")); }},
    {"model/ClanWarModelList", Actions::Question, [](Turn& turn) { Conquests::writeClans(turn.world, turn.answer()); }},
    {"cq/CQAddInfo", Actions::Question,
     [](Turn& turn) {
         Conquests::writeRanking(Conquests::Points, turn.answer());
         Conquests::writeGuild(turn.world, turn.answer());
     }},
    {"cq/RankGcqList", Actions::Question,
     [](Turn& turn) { Conquests::writeRanking(Conquests::Points, turn.answer()); }},
    {"cq/RankGuildList", Actions::Question,
     [](Turn& turn) { Conquests::writeRanking(Conquests::Victories, turn.answer()); }},
    {"cq/getCqReward",
     [](Turn& turn) {
         // The tier is looked up and its reward given before `takeReward()` changes the state. The
         // guild is written last, so the client sees the state after the reward.
         const Record tier = Conquests::reward(turn.world);
         turn.need(bool(tier), "no_reward_cond");
         turn.give(tier["reward"].text());
         Conquests::takeReward(turn.world);
         Conquests::writeGuild(turn.world, turn.answer());
     }},

    // Requests to the conquest server
    {"pre/doAuth", Actions::Question, [](Turn&) {}},
    {"temp/pre_doAuth", Actions::Question, [](Turn&) {}},
    {"pre/Detail", Actions::Question, answerGuilds},
    {"pre2/Detail", Actions::Question, answerClans},
    {"pre3/Detail", Actions::Question, answerPlayers},
    {"pre/doJoin", join},
    {"pre3/doJoin", join},
    {"pre/doLeave", leave},
    {"cq/Info", Actions::Question, answerWar},
    {"cq/Enter",
     [](Turn& turn) {
         // The type is read directly, because `kindOf()` would refuse clan wars, which are entered
         // here as well.
         const int kind = turn.number("type");
         const Record war = Wars::of(turn.world, kind);
         // A war that is over passes this check too, not only a matched or running one.
         turn.need(Wars::state(war) != None && Wars::state(war) != Gathering, "invalid_access");
         // `enter()` must come first in the condition, since it has to run for every kind of war.
         // Its result decides whether a clan war is counted. The other kinds were already counted
         // by `join()`.
         if (Wars::enter(turn.world, war) && kind == Wars::OfClans) Conquests::count(turn.world, kind);
         Wars::write(turn.world, war, 0, turn.answer());
     }},
};

} // namespace
