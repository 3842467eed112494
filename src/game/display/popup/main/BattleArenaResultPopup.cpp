#include "game/display/popup/main/BattleArenaResultPopup.h"

#include "game/display/PageBattleArena/League.h"
#include "game/logic/PvpLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<BattleArenaWinPopup> announced_win{{.key = "battle_arena_win"}};
const Announce<BattleArenaLosePopup> announced_lose{{.key = "battle_arena_lose"}};

namespace {

/// "( +12)", "( -8 )"
std::string changeOf(const BattleResult& result)
{
    const std::string points = std::to_string(result.ladder_point);
    return result.is_won ? "( +" + points + ")" : "( " + points + " )";
}

} // namespace

void BattleArenaResultPopup::onActivated(BattleResult result)
{
    BattleResultPopup::onActivated(std::move(result));
    part<Panel>("instIconLeague").setLook(League::emblem(result_.battle.place));
    part<Panel>("instGains.instMedal").setLook(League::medal(result_.battle.place));
    part<TextField>("text_league").setText(League::name(result_.battle.place));
    part<TextField>("text_rank").setText(std::to_string(result_.cur_rank));
    part<DisplayObject>("instUp").visible = result_.cur_rank < result_.org_rank;
    part<DisplayObject>("instDown").visible = result_.cur_rank > result_.org_rank;
    part<TextField>("text_ladder").setText(StringUtil::commaInt(result_.cur_ladder));
    part<TextField>("text_ladder_point").setText(changeOf(result_));
}

void BattleArenaResultPopup::refresh()
{
    PvpLogic::reqBattleLogListForArenaPage();
}

std::string BattleArenaResultPopup::hint() const
{
    return result_.is_won ? L::g("UI_POPUP_ARENA_WIN_TEXT_MSG_HINT") : BattleResultPopup::hint();
}
