#pragma once

#include "game/display/PageBattle/CBattleMenu.h"
#include "game/display/PageGuildWar/ConquestGate.h"
#include "game/display/page/Page.h"

/// The lobby of the personal conquest: players wait here for each other.
class Gcq3JoinPage : public Page {
public:
    using Page::Page;

    static void load(); ///< signs in at the conquest server first

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;

private:
    std::string waitingPlayers() const;

    ConquestGate& gate = part("gate");
    CBattleMenu& instMenu = part("instMenu");
    Registration ticks_; ///< until the war begins
    Registration refreshes_;
};
