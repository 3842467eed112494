#pragma once

#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/popup/Popup.h"

/// The player's runes, of which one takes a slot of the squad.
class RuneSelectEntryPopup : public With<Popup, int> {
public:
    using With::With;

    static void load(int slot); ///< from 1

    void onCreated() override;
    void onActivated(int slot) override;

private:
    CSlotAssetBundleEx& instSlotBundle = part("instSlotBundle");
    int slot_ = 0;
};
