#pragma once

#include "game/display/PageBattle/CBattleMenu.h"
#include "game/display/PageGuildWar/ConquestGate.h"
#include "game/display/page/Page.h"

/// The lobby of the personal conquest, where players wait for each other.
class Gcq3JoinPage : public Page {
public:
    using Page::Page;

    static void load(); ///< logs in to the conquest server, then opens the page

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    std::string listPlayers() const;

    ConquestGate& gate = part("gate");
    CBattleMenu& instMenu = part("instMenu");
    Registration ticks_; ///< the countdown to the war
};
