/*
 * Adds the league, the rank and the ladder points to the common battle result. `onActivated` lets
 * the base store the result first, then fills the arena's own fields from `result_`. The base
 * calls `hint` while it opens and `refresh` when it closes.
 */
#include "game/display/popup/main/BattleArenaResultPopup.h"

#include "game/display/PageBattleArena/League.h"
#include "game/logic/PvpLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<BattleArenaWinPopup> announced_win{{.key = "battle_arena_win"}};
const Announce<BattleArenaLosePopup> announced_lose{{.key = "battle_arena_lose"}};

namespace {

/// Returns the name of the player's league. If the battle has moved the player up or down, the text says so.
std::string leagueOf(const BattleResult& result)
{
    const std::string name = League::name(result.cur_league);
    // `battle.place` is the league before the change, and a larger number is a better league: from
    // 2 to 3 gives 1, a rise.
    const int risen = result.cur_league - result.battle.place;
    if (risen == 0) return name;
    return L::g(risen > 0 ? "UI_POPUP_ARENA_WIN_TEXT_MSG_RISEN" : "UI_POPUP_ARENA_LOSE_TEXT_MSG_FALLEN", name);
}

/// Returns the change of the player's points: "( +12)" for 12, "( -8 )" for -8.
std::string changeOf(const BattleResult& result)
{
    const std::string points = StringUtil::commaInt(result.ladder_point);
    return result.is_won ? "( +" + points + ")" : "( " + points + " )";
}

} // namespace

void BattleArenaResultPopup::onActivated(BattleResult result)
{
    // The result is moved away here, so the lines below have to read `result_`.
    BattleResultPopup::onActivated(std::move(result));
    // A change of league decides alone. Within one league the ranks are subtracted the other way
    // round, because a smaller rank is better: from 10 to 7 gives 3, a rise.
    const int risen = result_.cur_league != result_.battle.place ? result_.cur_league - result_.battle.place
                                                                 : result_.org_rank - result_.cur_rank;
    part<Panel>("instIconLeague").setLook(League::emblem(result_.cur_league));
    part<Panel>("instGains.instMedal").setLook(League::medal(result_.battle.place));
    part<TextField>("text_league").setText(leagueOf(result_));
    part<TextField>("text_rank").setText(StringUtil::rank(result_.cur_rank));
    part<DisplayObject>("instUp").visible = risen > 0;
    part<DisplayObject>("instDown").visible = risen < 0;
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
