/*
 * Fills a row with one arena battle: result and points, both players, the time, and a mark if it
 * is new. `battle` and `GameData::player` must not be null, as both are read unchecked.
 */
#include "game/display/PopupBattleArenaRec/CSlotArenaRec.h"

#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Pvp.h"
#include "game/display/CDrovutil.h"
#include "game/display/memberName.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<CSlotArenaRec> announced;

void CSlotArenaRec::Build(const std::shared_ptr<BattleLog>& battle)
{
    constexpr std::uint32_t red = 0xFF5A4A, blue = 0x5AB8FF;

    const bool is_won = battle->result == 1;
    const std::string points = StringUtil::commaInt(battle->point);
    auto& result = part<TextField>("text_winlose");
    // With 12 points, a win shows "(+12)" and a defeat "(12)", as only a win adds a sign here.
    result.setText(L::g(is_won ? "UI_CSLOT_ARENA_REC_TEXT_MSG_WIN" : "UI_CSLOT_ARENA_REC_TEXT_MSG_LOSE") + "\n" +
                   (is_won ? "(+" : "(") + points + ")");
    result.setColor(is_won ? red : blue);
    part<TextField>("text_playername_0").setMarkup(memberName(battle->player_guild, battle->player_name));
    part<TextField>("text_playername_1").setMarkup(memberName(battle->target_guild, battle->target_name));
    part<TextField>("text_time").setText(CDrovutil::ConvertAgeString(battle->battle_at));
    // A battle at exactly the time of the last check doesn't count as new.
    part<DisplayObject>("instlblNew").visible = battle->battle_at > GameData::player->last_check_at;
}
