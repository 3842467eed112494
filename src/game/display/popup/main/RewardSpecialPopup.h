#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/popup/Popup.h"

/// Three cards after a won battle. The player turns them over in any order and gets a reward for each. After a restart
/// of the game, the popup shows only the remaining cards.
class RewardSpecialPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    /// Called for the back key. Turns over another card, or closes the popup if all cards are turned over.
    bool stepBack() override;

private:
    static constexpr int cards = 3;

    void turn(std::size_t box);
    void show(std::size_t box, int number);
    void removeBack(std::size_t box, int next_pick);
    void showEnd(bool is_over);

    DisplayObject& hand = part("hand"); ///< holds the cards
    std::vector<DisplayObject*> rays = parts<DisplayObject>("hand.rays_", cards);
    std::vector<Button*> boxes = parts<Button>("hand.btn_box_", cards);
    std::vector<CSlotAsset*> slots = parts<CSlotAsset>("hand.instSlot_", cards);
    std::vector<TextField*> names = parts<TextField>("hand.text_name_", cards);
    TextField& text_hint = part("text_hint");
    Button& btn_ok = part("btn_ok");

    int pick = 1; ///< number of the reward that the next tapped card will show
};
