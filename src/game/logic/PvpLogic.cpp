#include "game/logic/PvpLogic.h"

#include "game/data/BattleResult.h"
#include "game/data/GameData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/logic/Action.h"

void PvpLogic::rankingBattle(int target_id)
{
    const Battle battle{Battle::Arena, GameData::player ? GameData::player->league : 0, target_id};
    Action("pvp/ranking/doBattle")
        .with("target_id", battle.number)
        .quest("TryRankingPvp")
        .send([battle](const Answer& answer) {
            const BattleResult result = BattleResult::read(battle, answer);
            if (result.cur_rank > 0 && GameData::player) GameData::player->rank = result.cur_rank;
            PvpData::updateBattleList(answer);
            GameData::update(answer);
            result.is_replayed ? GameView::loadPage("battle_pvp", result, answer)
                               : GameView::loadPopup("battle_arena_win", result);
        });
}

void PvpLogic::doEquipRune(int rune_id, int order)
{
    Action("rune/doEquipRune").with("rune_id", rune_id).with("order", order).send([](const Answer& answer) {
        GameData::update(answer);
        GameView::unloadPopupByKey("rune_select");
    });
}

void PvpLogic::reqBattleLogListForArenaPage(int option)
{
    Action("pvp/ranking/BattleLogList")
        .with("last_log", PvpData::last_battle_log_id)
        .with("option", option)
        .send([](const Answer& answer) {
            PvpData::updateBattleLogList(answer);
            GameData::updatePlayer(answer);
        });
}
