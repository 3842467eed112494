#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/popup/Popup.h"

/// Three cards of a won battle to turn up. The first is free to see; each further one is claimed, and shown only when
/// the server has given it. At a start those are offered that the player has left.
class RewardSpecialPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;

private:
    static constexpr int cards = 3;

    void open(std::size_t box);
    void more();
    void showChoice(bool shown);

    std::vector<Button*> boxes = parts<Button>("btn_box_", cards);
    std::vector<CSlotAsset*> slots = parts<CSlotAsset>("instSlot_", cards);
    Button& btn_more = part("btn_more");
    Button& btn_ok = part("btn_ok");

    bool may_open = true;
    int pick = 1; ///< the number of the card that comes next
};
