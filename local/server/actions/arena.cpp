// The arena: opponents, battles, the battle log, rankings and the rewards of the leagues.

#include <algorithm>
#include <vector>

#include "Actions.h"
#include "Calendar.h"
#include "Leagues.h"
#include "Opponents.h"
#include "Ranking.h"
#include "Rules.h"
#include "Tables.h"
#include "squads/Fight.h"

namespace {

void answerOpponents(Turn& turn)
{
    Opponents::offer(turn.world);
    turn.answer("rank", Leagues::rank(turn.world));
    Opponents::write(turn.world, turn.answer());
}

std::vector<int> offered(const World& world)
{
    std::vector<int> ids;
    for (const Record& opponent : world.all("opponent")) ids.push_back(opponent["id"]);
    return ids;
}

/// Offers other opponents. Refuses if there are none: otherwise, the player would pay for the same list.
void refresh(Turn& turn)
{
    turn.need(!Squads::of(turn.world).fighters.empty(), "no_squad");
    const std::vector<int> before = offered(turn.world);
    const Record rest = Leagues::rule("rest"), player = turn.the("player");
    const int price = player["listup_remain"].isOver() ? 0 : int(player["refresh_cost"]);
    turn.refuseHigherPrice(price);
    turn.pay("cash", price);
    player["listup_remain"].countDown(rest["seconds"]);
    for (const int kind : {1, 2, 3}) Opponents::next(turn.world, kind);
    answerOpponents(turn);
    turn.need(offered(turn.world) != before, "invalid_access");
}

/// Gives the rewards of a battle: silver (the field `gold`), experience, medals of the league up to their limit, and
/// sometimes an item or a rune. The points for the ranking are given by `Leagues::score()`.
void pay(Turn& turn, const Record& reward)
{
    const Record player = turn.the("player"), league = Leagues::rule("league", player["league"]);
    const int level = player["level"], gold = Rules::withBonuses(turn.world, "gold", reward["gold"] * level),
              exp = Rules::withBonuses(turn.world, "exp", int(reward["exp"].real() * level));
    const Record model = Tables::find("ItemModelList", "key", league["medal"]);
    const Record stack = turn.stack("item", model["id"]);
    const int room = std::max(0, Tables::value(league["cap"].text().c_str()) - stack["count"]);
    const int medals = std::min(room, int(reward["medals"]));

    stack["count"] += medals;
    player["gold"] += gold;
    player["exp"] += exp;
    turn.answer("gold", gold);
    turn.answer("exp", exp);
    turn.answer("medal", medals);
    turn.answer(stack);
    if (Rules::random(100) < reward["chance"]) turn.give(Rules::oneOf(Leagues::rule("finds")["one_of"].text()));
}

/// Whether the player has seen all battles in the battle log.
bool hasSeenAll(const World& world)
{
    const Records battles = world.all("battle_log");
    return battles.empty() || battles.back()["battle_at"].real() <= world.the("player")["looked_at"].real();
}

void fight(Turn& turn)
{
    World& world = turn.world;
    const Squad own = Squads::of(world);
    turn.need(!own.fighters.empty(), "no_squad");
    // If the player has changed the squad, other opponents are offered now. `target_id` may no longer be one of them.
    Opponents::offer(world);
    const Record opponent = world.find("opponent", "id", turn.number("target_id")), player = turn.the("player");
    turn.need(opponent["id"] > 0, "invalid_access");
    turn.payPoints("bp", Tables::value("ValueUseBp"));
    turn.count("TryRankingPvp");

    const int kind = opponent["idx"], rank_before = Leagues::rank(world);
    const Rival& rival = Rivals::find(opponent["id"]);
    const std::string place = "arena-" + player["league"].text();
    const Fight battle(own, rival.squad, unsigned(Rules::random(1'000'000'000)));
    pay(turn, battle.won() ? Leagues::rule("opponent", kind) : Leagues::rule("consolation"));
    const bool has_seen_all = hasSeenAll(world);
    turn.answer("ladder_point", Leagues::score(world, rival, battle.won()));
    // A new `looked_at` marks all battles until now as seen. So it is only set if the player has seen all older ones.
    if (has_seen_all) Calendar::stamp(player["looked_at"]);
    turn.answer("cur_ladder", player["ladder"]);
    turn.answer("org_rank", rank_before);
    turn.answer("cur_rank", Leagues::rank(world));
    if (battle.won()) Opponents::next(world, kind); // after a defeat, the opponent stays for another try
    answerOpponents(turn);
    battle.write(turn.answer(), place);
}

/// Answers with the battles that the client doesn't have yet. If the client shows the log to the player, these battles
/// are marked as seen.
void answerBattles(Turn& turn)
{
    constexpr int to_show = 0;

    Records battles = turn.world.all("battle_log");
    std::erase_if(battles, [&](const Record& battle) { return battle["id"] <= turn.number("last_log"); });
    turn.answer("battle_log_list", battles);
    if (turn.number("option") == to_show) Calendar::stamp(turn.the("player")["looked_at"]);
}

void claimReward(Turn& turn)
{
    const Record player = turn.the("player");
    const std::string reward = Leagues::dailyReward(turn.world);
    turn.need(!reward.empty(), "no_reward_rank_cond");
    turn.need(player["league_reward_remain"] == 0, "already_get_reward");
    turn.give(reward);
    player["league_reward_remain"] = player["daily_remain"];
}

const Actions arena{
    {"pvp/ranking/BattleList", Actions::Question, answerOpponents},
    {"pvp/ranking/RefreshList", refresh},
    {"pvp/ranking/doBattle", fight},
    {"pvp/ranking/BattleLogList", answerBattles},
    {"pvp/ranking/doGetLeagueReward", claimReward},
    {"hero/RankList", Actions::Question,
     [](Turn& turn) { Ranking::ofHeroes(turn.world).write(turn.answer().the("rank_list"), 100, "hero_ladder"); }},
    {"pvp/ranking/RankList", Actions::Question,
     [](Turn& turn) { Leagues::writeRanking(turn.world, turn.number("league"), turn.answer()); }},
};

} // namespace
