#pragma once

#include "game/data/BattleResult.h"
#include "game/display/popup/Popup.h"

/// A battle is lost: what helps, and the ways there.
class AttackLosePopup : public With<Popup, BattleResult> {
public:
    using With::With;

    static void load(const BattleResult& result);

    void onCreated() override;
    void onActivated(BattleResult result) override;

private:
    void goTo(const char* page);

    Button& btn_go_main = part("btn_go_main");
    Button& btn_retry = part("btn_retry");
    Button& btn_ok = part("btn_ok");
};
