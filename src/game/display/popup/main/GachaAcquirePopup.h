#pragma once

#include "game/data/CReward.h"
#include "game/display/Slot/CSlotWonBundle.h"
#include "game/display/popup/Popup.h"

/// The prizes of a gacha draw, under cards that turn over one by one. The player can draw again from here.
class GachaAcquirePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<CReward> reward);
    void onDeactivated() override;

private:
    static constexpr int page_size = 4;

    CSlotWonBundle& instSlotBundle = part("instSlotBundle");
    TextField& text_things = part("text_things");
    std::vector<Clip*> instCard = parts<Clip>("instCard_", page_size);
};
