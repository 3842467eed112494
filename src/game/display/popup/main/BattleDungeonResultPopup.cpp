/*
 * Adds the floor's scene, its number and its attempts to the common battle result. The base stores
 * the result first, because both the fields here and `hint` read the floor from `result_`.
 */
#include "game/display/popup/main/BattleDungeonResultPopup.h"

#include "game/data/DungeonData.h"
#include "game/display/PageBattleDungeon/depthLook.h"
#include "lib/L.h"

const Announce<BattleDungeonWinPopup> announced_win{{.key = "battle_dungeon_win"}};
const Announce<BattleDungeonLosePopup> announced_lose{{.key = "battle_dungeon_lose"}};

void BattleDungeonResultPopup::onActivated(BattleResult result)
{
    BattleResultPopup::onActivated(std::move(result));
    const int floor = result_.battle.number;
    const auto attempts = DungeonData::getDungeon(floor);
    part<Panel>("instScene").setLook(depthLook(floor));
    part<TextField>("text_dungeon_number").setText(L::g("UI_POPUP_DUNGEON_WIN_TEXT_MSG_CURRENT_DUNGEON", floor));
    part<TextField>("text_count").setText(attempts ? std::to_string(attempts->try_count) : "");
}

std::string BattleDungeonResultPopup::hint() const
{
    // Checked before the outcome, so this hint takes precedence over those for a win or a loss.
    if (result_.has_weakened) return L::g("UI_POPUP_DUNGEON_LOSE_TEXT_MSG_HINT");
    if (!result_.is_won) return BattleResultPopup::hint();
    // After a win on the last floor there is no model for the next number, so the hint stays
    // empty.
    const bool goes_on = DungeonData::getModel(result_.battle.number + 1) != nullptr;
    return goes_on ? L::g("UI_POPUP_DUNGEON_WIN_TEXT_MSG_HINT") : "";
}
