#pragma once

#include <optional>

#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/PremiumPack.h"
#include "game/display/popup/Popup.h"
#include "platform/List.h"

struct PlayerCashEvent;

/// The treasury, which sells gold for real money: packs of gold, and two premium packs that bring gold every day.
/// Also shows the reward for players whose purchases have reached a certain sum.
class PremiumPopupNew : public Popup {
public:
    using Popup::Popup;

    static void load(CashLogic::Tab tab = CashLogic::Premium1); ///< requests the packs and prices, then opens the popup

    void onCreated() override;
    void onActivated(std::optional<CashLogic::Tab> tab);
    void onChanged() override;

private:
    void buildEvent(const PlayerCashEvent& event);
    void BuildGauge(bool complete, int amount, int target);

    Tabs& tabs = part("tabs");
    List& list = part("list");
    PremiumPack& instPack = part("instPack");
    Clip& insCashReward = part("insCashReward");
    Clip& instGauge = part("insCashReward.instGauge");
    Button& btn_reward = part("insCashReward.btn_reward");
};
