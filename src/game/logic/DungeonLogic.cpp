#include "game/logic/DungeonLogic.h"

#include "game/data/BattleCost.h"
#include "game/data/BattleResult.h"
#include "game/data/DungeonData.h"
#include "game/data/GameData.h"
#include "game/data/RankingData.h"
#include "game/data/bean/Player.h"
#include "game/logic/Action.h"

namespace {

void updateRank(const Answer& answer)
{
    if (answer.child("rank")) GameData::player->dungeon_rank = answer.integer("rank");
}

/// Loads the player's rank, which the answer to a battle doesn't contain.
void refreshRank(int category)
{
    Question("dungeon/DungeonMain").inBackground().with("category", category).send(updateRank);
}

/// Returns how much of its power the guardian has lost through the player's defeats, from 0 to 1.
double penaltyIn(const Battle& battle)
{
    const auto attempts = DungeonData::getDungeon(battle.number, battle.place);
    return attempts ? attempts->penalty : 0;
}

/// Tells the player about a battle whose answer was lost. If the battle has cleared the floor, the player has won. For
/// a floor that was cleared before, the result stays unknown.
void tellUnseen(const Battle& battle, const Belongings& owned_before)
{
    const auto isCleared = [floor = battle.number] { return DungeonData::reachOf(floor) == DungeonData::Cleared; };
    Question("dungeon/DungeonMain")
        .with("category", battle.place)
        .send([=, was_cleared = isCleared()](const Answer& answer) {
            updateRank(answer);
            tellFoughtUnseen(owned_before, was_cleared ? std::optional<bool>() : isCleared());
        });
}

} // namespace

void DungeonLogic::reqDungeonMain(int category)
{
    Question("dungeon/DungeonMain").with("category", category).send(updateRank);
}

void DungeonLogic::reqDungeonInfo(int level, Then<const std::shared_ptr<Dungeon>&> loaded, int category)
{
    Question("dungeon/DungeonInfo")
        .with("category", category)
        .with("level", level)
        .send([category, loaded = std::move(loaded)](const Answer& answer) {
            updateRank(answer);
            loaded(DungeonData::getDungeon(answer.child("dungeon").integer("level"), category));
        });
}

void DungeonLogic::dungeonBattle(int level, Fought fought, int category)
{
    const Battle battle{Battle::Dungeon, category, level};
    Action action("dungeon/doDungeonBattle");
    const auto penalty = action.stateBefore([battle] { return penaltyIn(battle); });
    action.with("category", category)
        .with("level", level)
        .atPrice(BattleCost::of(battle.kind).cash())
        .quest("TryDungeon")
        .whenRefused([category] { reqDungeonMain(category); }) // the login doesn't contain the player's floor
        .whenDoneUnheard([battle](const Belongings& owned_before) { tellUnseen(battle, owned_before); })
        .send([battle, penalty, fought = std::move(fought)](const Answer& answer) {
            BattleResult result = BattleResult::read(battle, answer, answer.gains);
            result.has_weakened = penaltyIn(battle) > *penalty;
            if (result.is_won) refreshRank(battle.place);
            fought(result, answer);
        });
}

void DungeonLogic::requestRanking()
{
    Question("dungeon/RankList").send([](const Answer& answer) { RankingData::load(RankingData::Dungeon, answer); });
}
