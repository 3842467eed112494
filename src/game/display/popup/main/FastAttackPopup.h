#pragma once

#include "game/display/popup/Popup.h"

/// Clears a stage again without playing, several times if the player likes. It costs the same action points.
class FastAttackPopup : public With<Popup, int, int> {
public:
    using With::With;

    static void load(int section_id, int stage);

    void onCreated() override;
    void onActivated(int section_id, int stage) override;

private:
    void choose(int count);
    void start();
    int cost() const; ///< of one

    int section_id_ = 0, stage_ = 0;
    int most_ = 0, left_ = 0; ///< quick clears today, and those that remain
    int count_ = 0;
};
