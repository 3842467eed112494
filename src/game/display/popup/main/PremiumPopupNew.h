#pragma once

#include <optional>

#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/PremiumPack.h"
#include "game/display/popup/Popup.h"
#include "platform/List.h"

struct PlayerCashEvent;

/// The treasury, where real money buys gold: packs of it, and two premium packs that bring some every day. Below, what
/// all purchases together bring.
class PremiumPopupNew : public Popup {
public:
    using Popup::Popup;

    static void load(CashLogic::Tab tab = CashLogic::Premium1); ///< as the packs and their prices are now

    void onCreated() override;
    void onActivated(std::optional<CashLogic::Tab> tab, std::function<void()> closed);
    void onChanged() override;
    void onDeactivated() override;

private:
    void buildEvent(const PlayerCashEvent& event);
    void BuildGauge(bool complete, int amount, int target);

    Tabs& tabs = part("tabs");
    List& list = part("list");
    PremiumPack& instPack = part("instPack");
    Clip& insCashReward = part("insCashReward");
    Clip& instGauge = part("insCashReward.instGauge");
    Button& btn_reward = part("insCashReward.btn_reward");

    std::function<void()> closed_;
};
