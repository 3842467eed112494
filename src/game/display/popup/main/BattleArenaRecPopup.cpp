/*
 * Shows the battle log kept in `PvpData`. `load` opens the popup only from the request's callback,
 * and the log is marked as read when the popup closes, not when it opens.
 */
#include "game/display/popup/main/BattleArenaRecPopup.h"

#include "game/data/PvpData.h"
#include "game/display/PopupBattleArenaRec/CSlotArenaRec.h"
#include "game/logic/PvpLogic.h"
#include "platform/List.h"

const Announce<BattleArenaRecPopup> announced{{.key = "battle_arena_rec", .tracked_as = "배틀-경기장 대전기록 화면"}};

void BattleArenaRecPopup::load()
{
    PvpLogic::reqBattleLogListRecPopup([] { open<BattleArenaRecPopup>(); });
}

void BattleArenaRecPopup::onActivated()
{
    onChanged();
}

void BattleArenaRecPopup::onChanged()
{
    part<List>("list").fill(PvpData::battle_log_list, &CSlotArenaRec::Build);
}

void BattleArenaRecPopup::onDeactivated()
{
    PvpData::markRead();
}
