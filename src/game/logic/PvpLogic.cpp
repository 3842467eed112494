#include "game/logic/PvpLogic.h"

#include "game/data/BattleResult.h"
#include "game/data/GameData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "game/logic/Action.h"

void PvpLogic::rankingBattle(int target_id)
{
    CDrovutil& battle = CDrovutil::GetInst();
    battle.mCurArenaId = GameData::player ? GameData::player->league : 0;
    battle.mFlagEmptyWin = false;
    Action("pvp/ranking/doBattle").with("target_id", target_id).quest("TryRankingPvp").send([](const Answer& answer) {
        BattleResult::read(answer, answer);
        BattleResult& result = BattleResult::last;
        result.ladder_point = answer.integer("ladder_point");
        result.cur_ladder = answer.integer("cur_ladder");
        result.org_rank = answer.integer("org_rank");
        result.cur_rank = answer.integer("cur_rank");
        if (result.cur_rank > 0 && GameData::player) GameData::player->rank = result.cur_rank;
        PvpData::updateBattleList(answer);
        GameData::update(answer);

        const bool is_replayed = bool(answer.child("battle"));
        CDrovutil::GetInst().mFlagEmptyWin = !is_replayed;
        is_replayed ? GameView::loadPage("battle_pvp", answer) : GameView::loadPopup("battle_arena_win");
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
