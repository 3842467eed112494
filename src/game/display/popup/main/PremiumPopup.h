#pragma once

#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/PremiumPack.h"
#include "game/display/popup/Popup.h"

/// Sells the premium packs. Also shows the reward for players whose purchases have reached a certain sum. Unlike
/// `PremiumPopupNew`, this popup doesn't sell packs of gold.
class PremiumPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(int tab);
    void onChanged() override;

private:
    Tabs& tabs = part("tabs");
    PremiumPack& instPack = part("instPack");
    Clip& insReward = part("insReward");
};
