// The dungeon: its floors, and the battles there.

#include "Actions.h"
#include "Depths.h"
#include "Rules.h"
#include "Tables.h"
#include "squads/Fight.h"

namespace {

/// Answers with the player's progress and rank, and with the three best players.
void answerStanding(Turn& turn)
{
    constexpr int best = 3;

    const Ranking ranking = Depths::ranking(turn.world);
    Reply::Element status = turn.answer().the("dungeon_status");
    status.set("dungeon_category", 1);
    status.set("dungeon_last", Depths::cleared(turn.world));
    ranking.write(turn.answer().the("top3_rank_list"), best);
    turn.answer("rank", ranking.rank());
}

// Returns the requested floor, and refuses one without a model, so callers can read the model's
// fields. Whether the player has got that far is checked in `fight`.
int floorOf(const Turn& turn)
{
    const int floor = turn.number("level");
    Turn::need(bool(Depths::model(floor)), "invalid_stage");
    return floor;
}

/// Returns the record with the player's attempts at the next floor.
Record next(World& world)
{
    // The number of rows serves as the number of the last floor, so the floors must be numbered
    // from 1 without gaps. With 50 floors and all of them cleared, this stays at 50 instead of
    // asking for floor 51.
    const int last = int(Tables::rows("DungeonModelList").size());
    return Depths::attempts(world, std::min(last, Depths::cleared(world) + 1));
}

void pay(Turn& turn, int floor, bool won)
{
    const Record model = Depths::model(floor), player = turn.the("player");
    // A defeat still pays a share of the floor's amounts. The product is rounded down before the
    // bonuses: 150 with a share of 0.25 gives 37.
    const double share = won ? 1 : Depths::usual(floor)["consolation"].real();
    for (const char* amount : {"gold", "exp", "medal"}) {
        const int gained = Rules::withBonuses(turn.world, amount, int(model[amount] * share));
        player[amount] += gained;
        turn.answer(amount, gained);
    }
}

void fight(Turn& turn)
{
    World& world = turn.world;
    const int floor = floorOf(turn);
    const Record model = Depths::model(floor), attempts = Depths::attempts(world, floor);
    const Squad own = Squads::of(world);
    turn.need(!own.fighters.empty(), "no_squad");
    // With 4 floors cleared, floors 1 to 5 are allowed. Like the check of the squad, this comes
    // before the payment, so a refused battle costs nothing.
    turn.need(floor <= Depths::cleared(world) + 1, "invalid_stage");
    turn.payPoints("dp", Tables::value("ValueDungeonDp"));
    turn.count("TryDungeon");

    const Squad guardian = Squads::guardian(model["mob_id"], model["mob_power"], attempts["penalty"].real());
    const Fight battle(own, guardian, unsigned(Rules::random(1'000'000'000)));
    // Has to be read before `Depths::end` receives the result for this floor. The floor's reward
    // itself is given only once.
    const bool is_first = battle.won() && attempts["reward_chk"] == 0;
    Depths::end(world, floor, battle.won());
    pay(turn, floor, battle.won());
    if (is_first) turn.give(model["reward"].text());
    answerStanding(turn);
    // `next` runs after `Depths::end`, so a victory can already bring up the following floor.
    // After a defeat on the newest floor, both records are for the same floor.
    turn.answer("dungeon_list", {attempts, next(world)});
    battle.write(turn.answer(), Depths::place(floor));
}

const Actions dungeon{
    {"dungeon/DungeonMain", Actions::Question,
     [](Turn& turn) {
         answerStanding(turn);
         turn.answer(next(turn.world));
     }},
    {"dungeon/DungeonInfo", Actions::Question,
     [](Turn& turn) {
         const int floor = floorOf(turn);
         answerStanding(turn);
         turn.answer(Depths::attempts(turn.world, floor));
     }},
    {"dungeon/doDungeonBattle", fight},
    {"dungeon/RankList", Actions::Question,
     [](Turn& turn) { Depths::ranking(turn.world).write(turn.answer().the("rank_list")); }},
};

} // namespace
