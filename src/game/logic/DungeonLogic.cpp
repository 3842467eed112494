#include "game/logic/DungeonLogic.h"

#include "game/data/BattleCost.h"
#include "game/data/BattleResult.h"
#include "game/data/DungeonData.h"
#include "game/data/GameData.h"
#include "game/data/RankingData.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/BattlePVPPage.h"
#include "game/logic/Action.h"

void DungeonLogic::dungeonBattle(int level, int category)
{
    const Battle battle{Battle::Dungeon, category, level};
    Action("dungeon/doDungeonBattle")
        .with("category", category)
        .with("level", level)
        .atPrice(BattleCost::of(battle.kind).cash())
        .quest("TryDungeon")
        .send([battle](const Answer& answer) {
            const BattleResult result = BattleResult::read(battle, answer, GameData::update(answer));
            BattlePVPPage::load(result, answer);
        });
}

void DungeonLogic::requestRanking()
{
    Action("dungeon/RankList").send([](const Answer& answer) { RankingData::load(RankingData::Dungeon, answer); });
}
