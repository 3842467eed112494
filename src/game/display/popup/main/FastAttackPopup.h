#pragma once

#include "game/data/Battle.h"
#include "game/data/PaidItems.h"
#include "game/display/popup/Popup.h"

/// Clears a stage again without playing, several times if the player likes. It costs the same action points.
class FastAttackPopup : public Popup {
public:
    using Popup::Popup;

    /// Attacks at once, or when the player has bought what he lacks.
    static void buyMissing(const char* item_key, int missing, std::function<void(const PaidItems&)> attack);

    void onCreated() override;
    void onActivated(Battle battle);
    void onChanged() override;

private:
    void choose(int count);
    void start();
    int cost() const; ///< of one

    Battle battle_;
    int most_ = 0, left_ = 0; ///< quick clears today, and those that remain
    int count_ = 0;
};
