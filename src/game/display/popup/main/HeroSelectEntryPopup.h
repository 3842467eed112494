#pragma once

#include "game/display/Slot/CSlotHeroBundle.h"
#include "game/display/popup/Popup.h"

/// Lets the player choose a hero for a place in the squad, among those that aren't in it yet.
class HeroSelectEntryPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(int place); ///< `place` in the squad, from 1

private:
    CSlotHeroBundle& instSlotBundle = part("instSlotBundle");
    int place_ = 0;
};
