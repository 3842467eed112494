#pragma once

#include "game/display/Slot/CSlotHeroBundle.h"
#include "game/display/popup/Popup.h"

/// The heroes who may take a place in the squad: all who don't fight there yet.
class HeroSelectEntryPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(int place); ///< from 1

private:
    CSlotHeroBundle& instSlotBundle = part("instSlotBundle");
    int place_ = 0;
};
