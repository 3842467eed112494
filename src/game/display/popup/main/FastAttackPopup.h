#pragma once

#include "game/data/Battle.h"
#include "game/data/PaidItems.h"
#include "game/display/popup/Popup.h"

/// Repeats a won battle without playing it, several times if the player likes. Each time costs the usual action points.
class FastAttackPopup : public Popup {
public:
    using Popup::Popup;

    /// Calls `attack` at once if nothing is missing, otherwise after the player has bought the missing items.
    static void buyMissing(const char* item_key, int missing, std::function<void(const PaidItems&)> attack);

    void onCreated() override;
    void onActivated(Battle battle);
    void onChanged() override;

private:
    void choose(int count);
    void start();
    int cost() const; ///< action points for one battle

    Battle battle_;
    int most_ = 0, left_ = 0; ///< quick battles per day, and those left today
    int count_ = 0;
};
