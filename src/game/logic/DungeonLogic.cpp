#include "game/logic/DungeonLogic.h"

#include "game/data/BattleResult.h"
#include "game/data/DungeonData.h"
#include "game/data/GameData.h"
#include "game/display/GameView.h"
#include "game/logic/Action.h"

void DungeonLogic::dungeonBattle(int level, int category)
{
    Action("dungeon/doDungeonBattle")
        .with("category", category)
        .with("level", level)
        .quest("TryDungeon")
        .send([](const Answer& answer) {
            BattleResult::read(answer, answer);
            DungeonData::updateDungeonStatus(answer);
            GameData::update(answer);
            DungeonData::updateDungeonList(answer);
            GameView::loadPage("battle_pvp", answer);
        });
}
