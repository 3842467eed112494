#pragma once

#include "game/data/Battle.h"
#include "game/display/Simple/CountPicker.h"
#include "game/display/popup/Popup.h"

/// Repeats a won battle without playing it. Each repetition costs a ticket. The number per day isn't limited.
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
