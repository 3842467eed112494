#pragma once

#include "game/display/Slot/CSlotHeroBundle.h"
#include "game/display/popup/Popup.h"

/// The heroes who may take a free place of the rebirth. One of them is chosen.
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
