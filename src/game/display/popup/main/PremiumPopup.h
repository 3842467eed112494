#pragma once

#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/PremiumPack.h"
#include "game/display/popup/Popup.h"

/// The premium packs and the reward for all purchases, without the packs of gold that `PremiumPopupNew` has.
class PremiumPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(int tab, std::function<void()> closed);
    void onChanged() override;
    void onDeactivated() override;

private:
    Tabs& tabs = part("tabs");
    PremiumPack& instPack = part("instPack");
    Clip& insReward = part("insReward");

    std::function<void()> closed_;
};
