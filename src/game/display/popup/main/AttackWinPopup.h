#pragma once

#include "game/data/BattleResult.h"
#include "game/display/Slot/CSlotAssetBundle.h"
#include "game/display/popup/Popup.h"
#include "platform/Clock.h"

/// Shown after a won battle: first the stars, then the buttons, and a moment later the reward cards.
class AttackWinPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(BattleResult result);
    void onDeactivated() override;

private:
    void buildReward(const CReward* reward);
    void buildEvent(bool is_event);
    void playStars(); ///< then shows the buttons and the reward cards
    void showButtons();
    void showCards();

    CSlotAssetBundle& instSlotBundle = part("instSlotBundle");
    CSlotAssetBundle& instSlotBundleMany = part("instSlotBundleMany");
    std::vector<Clip*> stars = parts<Clip>("instStar", 3, 1);
    DisplayObject& effectBg = part("effectBg");
    Button& btn_go_main = part("btn_go_main");
    Button& btn_retry = part("btn_retry");
    Button& btn_next = part("btn_next");
    Button& btn_complete = part("btn_complete");
    Button& btn_ok = part("btn_ok");

    BattleResult result_;
    Clock::Timer cards_; ///< opens the reward cards after a delay
};
