#pragma once

#include "game/data/Advice.h"
#include "game/data/BattleResult.h"
#include "game/display/popup/Popup.h"

/// Shown after a lost battle. Gives advice, and leads to the screens that can help.
class AttackLosePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(BattleResult result);

private:
    void goTo(const char* page);
    void goToHero();
    void goToTower();
    void goToForge();

    Button& btn_go_main = part("btn_go_main");
    Button& btn_retry = part("btn_retry");
    Button& btn_ok = part("btn_ok");
    Button& btn_go_hero = part("instWay.btn_go_hero");

    Advice::Step advice_;
};
