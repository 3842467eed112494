#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/popup/Popup.h"

/// Three cards of a won battle, all the player's. The first is his already; a tap on each further one claims it, and it
/// is shown when the server has given it. At a start those are offered that he has left.
class RewardSpecialPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    bool stepBack() override; ///< who wants to leave takes what is his along

private:
    static constexpr int cards = 3;

    void turn(std::size_t box);
    void show(std::size_t box, int number);
    void goOn(std::size_t box, int next); ///< also from a refused card; one without an answer is refused, then shown
    void showEnd(bool is_over);

    DisplayObject& hand = part("hand"); ///< holds the cards
    std::vector<DisplayObject*> rays = parts<DisplayObject>("hand.rays_", cards);
    std::vector<Button*> boxes = parts<Button>("hand.btn_box_", cards);
    std::vector<CSlotAsset*> slots = parts<CSlotAsset>("hand.instSlot_", cards);
    std::vector<TextField*> names = parts<TextField>("hand.text_name_", cards);
    TextField& text_hint = part("text_hint");
    Button& btn_ok = part("btn_ok");

    int pick = 1; ///< the number of the card that comes next
};
