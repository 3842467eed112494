/*
 * Draws the rune slots with their effects, the locks and a hint on the slots still to come. load()
 * requests the runes first and opens the page from the callback, and onChanged() then redraws
 * everything from GameData. Tapping a worn rune or the button of a free slot opens
 * RuneSelectEntryPopup for that slot.
 */
#include "game/display/page/sub/BattleRunePage.h"

#include "game/data/GameData.h"
#include "game/data/PlayerData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Player.h"
#include "game/display/PageBattle/Places.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/display/popup/main/RuneSelectEntryPopup.h"
#include "game/logic/EquipLogic.h"
#include "game/logic/PvpLogic.h"
#include "lib/L.h"

const Announce<BattleRunePage> announced{{.key = "battle_rune", .level = 5, .tracked_as = "배틀-룬 화면"}};

namespace {

constexpr int help_number = 4;

constexpr Places::Prospects prospects = {
    "UI_PAGE_RUNE_TEXT_MSG_LEVEL_OPEN_SLOT3", "UI_PAGE_RUNE_TEXT_MSG_LEVEL_OPEN_SLOT4",
    "UI_PAGE_RUNE_TEXT_MSG_LEVEL_OPEN_SLOT5", "UI_PAGE_RUNE_TEXT_MSG_LEVEL_OPEN_SLOT6",
    "UI_PAGE_RUNE_TEXT_MSG_ALL_SLOT_OPEN"};

} // namespace

void BattleRunePage::load()
{
    EquipLogic::requestRuneEntryData([] { open<BattleRunePage>(); });
}

void BattleRunePage::onCreated()
{
    // The slot is looked up when a rune is picked, so it belongs to the current selection.
    const auto tappedSlot = [this] { return instRuneBundle.slotOf(instRuneBundle.GetCurSelect()); };
    instRuneBundle.SetSprite(*this, TypeTooltip::RUNE_CHANGE_ENTRY,
                             {.picked = [tappedSlot] { Popup::open<RuneSelectEntryPopup>(tappedSlot()); }});
    // The popup counts slots from 1, the array from 0.
    for (int i = 0; i < slots; ++i) onTap(*instBtn[i], "btn_click1", [i] { Popup::open<RuneSelectEntryPopup>(i + 1); });
    onTap(part("btn_init"), "btn_click1", [] {
        DecidePopup::load(L::g("UI_PAGE_RUNE_TEXT_DECIDE_POPUP_RESET_RUNE_SETTING"), &PvpLogic::doClearRuneEquip);
    });
    onTap(part("btn_help"), "btn_click1", [] { Popup::open<FuncDescPopup>(help_number); });
}

void BattleRunePage::onActivated()
{
    onChanged();
}

void BattleRunePage::onChanged()
{
    const int open = GameData::player->rune_slot_max;
    const auto& worn = GameData::player_equip;
    // The cells must be built first, because the loop asks them which slots are filled.
    instRuneBundle.Build();
    for (std::size_t i = 0; i < slots; ++i) {
        // With `open` at 3 and runes in cells 0 and 1, only cell 2 gets a button. Cells 3 to 5 are
        // empty too, but locked.
        const bool free = !instRuneBundle.cells()[i]->GetValid() && int(i) < open;
        instBtn[i]->visible = free;
        text_rune[i]->setText(free   ? L::g("UI_POPUP_RUNE_SELECT_IMAGE_TITLE_RUNE_SELECT")
                              : worn ? worn->getEffect(int(i) + 1)
                                     : "");
    }
    // The first lock belongs to slot 2 + 1 = 3, which matches the four clips in instLock.
    Places::showLocks(instLock, always_open + 1, open, PlayerData::getRuneSlotUnlockLevel);
    text_desc.setText(Places::prospect(prospects, worn ? worn->getEquipedRuneCount() : 0, open));
}
