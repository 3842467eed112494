/*
 * Adds the damage to the common battle result and requests the raid's state anew. The base has by
 * then written a hint from the state known so far; `onChanged` writes it again once the data has
 * changed.
 */
#include "game/display/popup/main/BossRaidResultPopup.h"

#include "game/data/RaidData.h"
#include "game/logic/RaidLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<BossRaidWinPopup> announced_win{{.key = "bossraid_win"}};
const Announce<BossRaidLosePopup> announced_lose{{.key = "bossraid_lose"}};

void BossRaidResultPopup::onActivated(BattleResult result)
{
    BattleResultPopup::onActivated(std::move(result));
    part<TextField>("text_damage").setText(StringUtil::commaInt(result_.damage));
    part<TextField>("text_total_damage").setText(StringUtil::commaInt(result_.total_damage));
    RaidLogic::loadRaidInfoToBossRaidPage(); // reloads the raid, to find out whether the boss is defeated
}

std::string BossRaidResultPopup::hint() const
{
    // The end of the raid takes precedence over the battle: after a lost battle the success text
    // still appears if the boss has fallen.
    const Raid::Status status = RaidData::getStatus();
    if (status == Raid::Succeeded) return L::g("UI_BOSS_RAID_END_POPUP_TEXT_MSG_SUCCESS_BOSS_RAID");
    if (status == Raid::Failed) return L::g("UI_POPUP_RAID_END_TEXT_MSG_BOSS_RAID_FAIL");
    return L::g(result_.is_won ? "UI_POPUP_RAID_WIN_TEXT_MSG_HINT" : "UI_POPUP_RAID_LOSE_TEXT_MSG_HINT");
}
