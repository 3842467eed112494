#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/popup/Popup.h"

/// The three reward cards of a won battle. The player can turn them in any order. The first reward belongs to the
/// player already, so it is shown at once. The other two are claimed from the server first. After a restart, offers the
/// cards that are left.
class RewardSpecialPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated() override;
    bool stepBack() override; ///< turns the next card; closes the popup only when no card is left

private:
    static constexpr int cards = 3;

    void turn(std::size_t box);
    void show(std::size_t box, int number);
    /// Removes the tapped card's back and offers the next card. Called by `show()`, and when the server refuses the
    /// reward. After a lost answer, both calls can happen for the same card.
    void showNextCard(std::size_t box, int next);
    void showEnd(bool is_over);

    DisplayObject& hand = part("hand"); ///< holds the cards
    std::vector<DisplayObject*> rays = parts<DisplayObject>("hand.rays_", cards);
    std::vector<Button*> boxes = parts<Button>("hand.btn_box_", cards);
    std::vector<CSlotAsset*> slots = parts<CSlotAsset>("hand.instSlot_", cards);
    std::vector<TextField*> names = parts<TextField>("hand.text_name_", cards);
    TextField& text_hint = part("text_hint");
    Button& btn_ok = part("btn_ok");

    int pick = 1; ///< number of the next card
};
