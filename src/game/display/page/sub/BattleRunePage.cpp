#include "game/display/page/sub/BattleRunePage.h"

#include "game/common/InterDevice.h"
#include "game/data/GameData.h"
#include "game/data/PlayerData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Player.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/display/popup/main/RuneSelectEntryPopup.h"
#include "game/logic/PvpLogic.h"
#include "lib/L.h"

const Announce<BattleRunePage> announced{{.key = "battle_rune", .level = 5}};

namespace {

constexpr int help_number = 4;

/// Which slot opens next.
const char* prospectAt(int level)
{
    return level >= 60   ? "UI_PAGE_RUNE_TEXT_MSG_ALL_SLOT_OPEN"
           : level >= 45 ? "UI_PAGE_RUNE_TEXT_MSG_LEVEL_OPEN_SLOT6"
           : level >= 30 ? "UI_PAGE_RUNE_TEXT_MSG_LEVEL_OPEN_SLOT5"
           : level >= 15 ? "UI_PAGE_RUNE_TEXT_MSG_LEVEL_OPEN_SLOT4"
                         : "UI_PAGE_RUNE_TEXT_MSG_LEVEL_OPEN_SLOT3";
}

} // namespace

void BattleRunePage::onCreated()
{
    const auto tappedSlot = [this] { return instRuneBundle.slotOf(instRuneBundle.GetCurSelect()); };
    instRuneBundle.SetSprite(*this, TypeTooltip::RUNE_CHANGE_ENTRY,
                             {.picked = [tappedSlot] { RuneSelectEntryPopup::load(tappedSlot()); }});
    for (int i = 0; i < slots; ++i)
        onTap(*instBtn[std::size_t(i)], "btn_click1", [i] { RuneSelectEntryPopup::load(i + 1); });
    onTap(part("btn_init"), "btn_click1", [] {
        DecidePopup::load(L::g("UI_PAGE_RUNE_TEXT_DECIDE_POPUP_RESET_RUNE_SETTING"), &PvpLogic::doClearRuneEquip);
    });
    onTap(part("btn_help"), "btn_click1", [] { FuncDescPopup::load(help_number); });
}

void BattleRunePage::onActivated()
{
    InterDevice::call_google_analytics_send_tracker.update("배틀-룬 화면");
    onChanged();
}

void BattleRunePage::onChanged()
{
    const Player& player = *GameData::player;
    const auto& worn = GameData::player_equip;
    instRuneBundle.Build();
    for (std::size_t i = 0; i < slots; ++i) {
        instBtn[i]->visible = !instRuneBundle.cells()[i]->GetValid() && int(i) < player.rune_slot_max;
        text_rune[i]->setText(worn ? worn->effect_list[i] : "");
    }
    for (int i = 0; i < int(instLock.size()); ++i) {
        const int slot = always_open + i + 1, level = PlayerData::getRuneSlotUnlockLevel(slot);
        instLock[std::size_t(i)]->visible = player.rune_slot_max < slot;
        instLock[std::size_t(i)]->part<TextField>("text_level").setText(level > 0 ? "Lv." + std::to_string(level) : "");
    }
    text_desc.setText(L::g(prospectAt(player.level)) + " (" + std::to_string(worn ? worn->getEquipedRuneCount() : 0) +
                      "/" + std::to_string(player.rune_slot_max) + ")");
}
