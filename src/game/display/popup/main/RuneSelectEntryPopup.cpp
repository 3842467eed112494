/*
 * Lists the player's runes for one slot, or a notice if there are none.
 */
#include "game/display/popup/main/RuneSelectEntryPopup.h"

#include "game/data/PvpData.h"

const Announce<RuneSelectEntryPopup> announced{{.key = "rune_select", .width = 687}};

void RuneSelectEntryPopup::onCreated()
{
    // The lambda reads `slot_` when it is called, so each activation's slot applies.
    instSlotBundle.SetSprite(*this, TypeTooltip::RUNE_SELECT_ENTRY, {.target = [this] { return slot_; }});
}

void RuneSelectEntryPopup::onActivated(int slot)
{
    slot_ = slot;
    const auto runes = PvpData::getRuneList();
    part<DisplayObject>("instNothing").visible = runes.empty();
    instSlotBundle.CleanPage();
    instSlotBundle.Build(runes);
}
