#pragma once

#include "game/data/Battle.h"
#include "game/display/Simple/CountPicker.h"
#include "game/display/popup/Popup.h"

/// Repeats a won battle without playing it. Each repetition costs a ticket. There is no daily limit.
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
