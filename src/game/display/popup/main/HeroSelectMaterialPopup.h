#pragma once

#include "game/display/Slot/CSlotHeroBundle.h"
#include "game/display/popup/Popup.h"

/// Lets the player choose a hero that a rebirth will consume.
class HeroSelectMaterialPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    CSlotHeroBundle& instSlotBundle = part("instSlotBundle");
    TextField& text_count = part("text_count");
    DisplayObject& text_nobody = part("text_nobody");
};
