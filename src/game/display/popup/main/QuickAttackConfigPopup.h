#pragma once

#include "game/data/Battle.h"
#include "game/display/Simple/CountPicker.h"
#include "game/display/popup/Popup.h"

/// Clears a stage again without playing, for tickets. No day's measure holds for these.
class QuickAttackConfigPopup : public With<Popup, Battle> {
public:
    using With::With;

    static void load(const Battle& battle);

    void onCreated() override;
    void onActivated(Battle battle) override;
    void onChanged() override;

private:
    void start();

    CountPicker& instCount = part("instCount");
    Battle battle_;
};
