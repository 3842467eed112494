// The arena: opponents, battles, their records and the league's rewards.

#include <algorithm>
#include <cmath>

#include "Actions.h"
#include "Leagues.h"
#include "Rules.h"
#include "Tables.h"
#include "squads/Fight.h"

namespace {

constexpr int kinds = 3; ///< of opponents: stronger than the player, equal, weaker

/// Somebody of that strength who isn't on offer yet; the nearest one when there is none.
const Rival& findOpponent(const World& world, int kind)
{
    const Record rule = Leagues::rule("opponent", kind);
    const double power = Squads::of(world).power(), from = power * rule["from"].real(), to = power * rule["to"].real();
    std::vector<const Rival*> fitting;
    const Rival* nearest = nullptr;
    const auto distance = [&](const Rival& rival) { return std::abs(rival.power - (from + to) / 2); };
    for (const Rival& rival : Rivals::all()) {
        if (world.find("opponent", "id", rival.id)) continue;
        if (from <= rival.power && rival.power <= to) fitting.push_back(&rival);
        if (!nearest || distance(rival) < distance(*nearest)) nearest = &rival;
    }
    return fitting.empty() ? *nearest : *fitting[std::size_t(Rules::random(int(fitting.size())))];
}

void offer(World& world, int kind)
{
    Record opponent = world.find("opponent", "idx", kind);
    if (!opponent) opponent = world.add("opponent");
    opponent["idx"] = kind;
    opponent["id"] = findOpponent(world, kind).id;
    opponent["fits"] = Squads::of(world).power();
}

/// Whoever changes his squad meets others.
bool stillFits(const World& world, const Record& opponent)
{
    const int power = Squads::of(world).power();
    return opponent && std::abs(opponent["fits"] - power) <= power / 10;
}

void tellOpponents(Turn& turn)
{
    turn.answer("rank", Leagues::rank(turn.world));
    Reply::Element list = turn.answer().the("battle_player_list");
    for (const Record& opponent : turn.world.all("opponent")) {
        const Rival& rival = Rivals::find(opponent["id"]);
        Reply::Element row = list.add("battle_player");
        rival.tell(row);
        row.set("idx", opponent["idx"]);
        row.set("leader", rival.squad.fighters.front().hero_id);
        row.set("power", rival.power);
        row.set("rank", Leagues::rank(turn.world, rival));
    }
}

void refresh(Turn& turn)
{
    const Record rest = Leagues::rule("rest"), player = turn.the("player");
    if (player["listup_remain"] > 0) turn.pay("cash", player["refresh_cost"]);
    player["listup_remain"].countDown(rest["seconds"]);
    for (int kind = 1; kind <= kinds; ++kind) offer(turn.world, kind);
    tellOpponents(turn);
}

/// What a battle brings besides points: medals of the league as far as there is room, silver, experience, a find.
void pay(Turn& turn, const Record& reward)
{
    const Record player = turn.the("player"), league = Leagues::rule("league", player["league"]);
    const int level = player["level"], gold = reward["gold"] * level, exp = int(reward["exp"].real() * level);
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

void fight(Turn& turn)
{
    World& world = turn.world;
    const Squad own = Squads::of(world);
    turn.need(!own.fighters.empty(), "no_squad");
    const Record opponent = world.find("opponent", "id", turn.number("target_id")), player = turn.the("player");
    turn.need(bool(opponent), "no_user_exist");
    turn.payPoints("bp", Tables::value("ValueUseBp"));
    turn.count("TryRankingPvp");

    const int kind = opponent["idx"], before = player["ladder"];
    const Rival& rival = Rivals::find(opponent["id"]);
    const std::string place = "arena-" + player["league"].text();
    const Fight battle(own, rival.squad, unsigned(Rules::random(1'000'000'000)));
    pay(turn, battle.won() ? Leagues::rule("opponent", kind) : Leagues::rule("consolation"));
    turn.answer("ladder_point", Leagues::score(world, rival, battle.won()));
    turn.answer("cur_ladder", player["ladder"]);
    turn.answer("org_rank", Leagues::rank(world, before));
    turn.answer("cur_rank", Leagues::rank(world));
    if (battle.won()) offer(world, kind); // who has won may try again
    tellOpponents(turn);
    battle.tell(turn.answer(), place);
}

/// Those that the client hasn't yet. Once it has shown them, none of them is new.
void tellBattles(Turn& turn)
{
    constexpr int to_show = 0;

    Records battles = turn.world.all("battle_log");
    std::erase_if(battles, [&](const Record& battle) { return battle["id"] <= turn.number("last_log"); });
    turn.answer("battle_log_list", battles);
    if (turn.number("option") == to_show) turn.the("player")["looked_at"] = int(secondsNow());
}

void claimReward(Turn& turn)
{
    const Record player = turn.the("player");
    const int rank = Leagues::rank(turn.world);
    turn.need(rank > 0, "no_reward_rank_cond");
    turn.need(player["league_reward_remain"] == 0, "already_get_reward");
    for (const Record& tier : Tables::rows("LeagueRewardModelList"))
        if (tier["league"] == player["league"] && rank >= tier["rank_start"] &&
            (rank <= tier["rank_end"] || tier["rank_end"] == -1))
            turn.give(tier["reward"].text());
    player["league_reward_remain"] = player["daily_remain"];
}

const Actions arena{
    {"pvp/ranking/BattleList",
     [](Turn& turn) {
         for (int kind = 1; kind <= kinds; ++kind)
             if (!stillFits(turn.world, turn.world.find("opponent", "idx", kind))) offer(turn.world, kind);
         tellOpponents(turn);
     }},
    {"pvp/ranking/RefreshList", refresh},
    {"pvp/ranking/doBattle", fight},
    {"pvp/ranking/BattleLogList", tellBattles},
    {"pvp/ranking/doGetLeagueReward", claimReward},
    {"pvp/ranking/RankList",
     [](Turn& turn) { Leagues::tellRanking(turn.world, turn.number("league"), turn.answer()); }},
};

} // namespace
