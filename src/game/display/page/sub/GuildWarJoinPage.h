#pragma once

#include "game/display/PageBattle/CBattleMenu.h"
#include "game/display/PageGuildWar/ConquestGate.h"
#include "game/display/page/Page.h"

/// The lobby of the guilds' conquest, where a guild waits for its opponents and its members enter the war.
class GuildWarJoinPage : public Page {
public:
    using Page::Page;

    /// Logs in to the conquest server, then opens the page. `left` is called when the player has closed the page.
    static void load(Then<> left = {});

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    void BuildRanking();

    ConquestGate& gate = part("gate");
    CBattleMenu& instMenu = part("instMenu");
    Registration ticks_; ///< the countdown to the war
};
