#pragma once

#include "game/data/Battle.h"
#include "game/display/Simple/CountPicker.h"
#include "game/display/popup/Popup.h"

/// Clears a stage again without playing, for tickets. No day's measure holds for these.
class QuickAttackConfigPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(Battle battle);
    void onChanged() override;

private:
    void start();

    CountPicker& instCount = part("instCount");
    Battle battle_;
};
