// The boss raid: its state, the player's battles, rewards and rankings.

#include "Actions.h"
#include "Conquests.h"
#include "Events.h"
#include "Raids.h"
#include "Rules.h"
#include "Tables.h"
#include "Wars.h"
#include "squads/Fight.h"

namespace {

void fight(Turn& turn)
{
    World& world = turn.world;
    const Squad own = Squads::of(world);
    const Record raider = turn.the("raid_player");
    turn.need(!own.fighters.empty(), "no_squad");
    turn.need(Raids::runs(world), "not_exist_boss");
    turn.need(raider["delayup_remain"].isOver(), "raid_battle_not_ready");
    turn.payPoints("rp", Tables::value("ValueRaidBattleRp"));
    turn.count("RaidBattleCount");

    const Fight battle(own, Raids::boss(world), unsigned(Rules::random(1'000'000'000)));
    const std::string place = Raids::place(world);
    const int gold = Raids::pay(world);
    Reply::Element element = turn.answer().the("raid");
    element.set("damage", Raids::strike(world, battle.damage()));
    element.set("total_damage", raider["point"]);
    element.set("gold", gold);
    turn.answer(raider);
    battle.write(turn.answer(), place);
}

void claim(Turn& turn)
{
    constexpr int of_month = 2;

    const bool is_month = turn.number("type") == of_month;
    const Record tier = Raids::reward(turn.world, is_month), raider = turn.the("raid_player");
    turn.need(bool(tier), "no_reward_found");
    turn.give(tier["reward"].text());
    raider[is_month ? "reward" : "reward_one"] = 0;
    turn.answer(raider);
}

const Actions raid{
    {"raid/RaidInfo", Actions::Question,
     [](Turn& turn) {
         Raids::write(turn.world, turn.answer());
         Events::write(turn.world, turn.answer());
         for (const int kind : {Wars::OfGuilds, Wars::OfPlayers})
             Conquests::writeSchedule(turn.world, kind, turn.answer());
     }},
    {"raid/RaidPlayerData", Actions::Question, [](Turn& turn) { turn.answer(turn.the("raid_player")); }},
    {"raid/doBattle", fight},
    {"raid/doGetReward", claim},
    {"raid/RankList", Actions::Question,
     [](Turn& turn) { Raids::writeRanking(turn.world, turn.number("type") == 2, turn.answer().the("rank_list")); }},
};

} // namespace
