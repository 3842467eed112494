#pragma once

#include "game/data/Battle.h"
#include "game/data/PaidItems.h"
#include "game/display/popup/Popup.h"

/// Repeats a won battle without playing it, once or several times. Each repetition costs as many action points as a
/// normal battle.
class FastAttackPopup : public Popup {
public:
    using Popup::Popup;

    /// Offers to buy the missing items, and calls `attack` if the player agrees. If `missing` isn't above 0, calls
    /// `attack` immediately.
    static void buyMissing(const char* item_key, int missing, std::function<void(const PaidItems&)> attack);

    void onCreated() override;
    void onActivated(Battle battle);
    void onChanged() override;

private:
    void choose(int count);
    void start();
    int cost() const; ///< returns the action points that one battle costs

    Battle battle_;
    int most_ = 0,  ///< number of quick battles that the player can start per day, or during an event
        left_ = 0;  ///< number of these battles that are left
    int count_ = 0; ///< number of battles that the player has chosen
};
