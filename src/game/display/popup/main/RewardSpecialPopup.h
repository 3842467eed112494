#pragma once

#include "game/display/Slot/CSlotAsset.h"
#include "game/display/popup/Popup.h"

/// Three reward cards after a won battle, which the player can turn in any order. The reward of the card that is turned
/// first belongs to the player already. Before each other card is turned, its reward is claimed from the server. After
/// a restart of the game, the popup offers the remaining cards.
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
    /// Removes the tapped card's back, and offers the card with the number `next`. Because the caller passes the
    /// number, a second call for the same card does no harm. That can happen after a lost answer.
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
