#pragma once

#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/popup/Popup.h"

/// Lets the player choose a rune for a slot of the squad.
class RuneSelectEntryPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(int slot); ///< `slot`: number of the squad's slot; the first is 1

private:
    CSlotAssetBundleEx& instSlotBundle = part("instSlotBundle");
    int slot_ = 0;
};
