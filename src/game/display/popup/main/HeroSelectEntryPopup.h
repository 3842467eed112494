#pragma once

#include "game/display/Slot/CSlotHeroBundle.h"
#include "game/display/popup/Popup.h"

/// Lets the player choose a hero for a place in the squad. Offers the heroes that aren't in the squad yet.
class HeroSelectEntryPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(int place); ///< `place`: number of the place in the squad; the first is 1

private:
    CSlotHeroBundle& instSlotBundle = part("instSlotBundle");
    int place_ = 0;
};
