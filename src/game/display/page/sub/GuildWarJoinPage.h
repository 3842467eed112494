#pragma once

#include "game/display/PageBattle/CBattleMenu.h"
#include "game/display/PageGuildWar/ConquestGate.h"
#include "game/display/page/Page.h"

/// The lobby of the guilds' conquest: a guild waits here for its opponents, and its members enter the war.
class GuildWarJoinPage : public Page {
public:
    using Page::Page;

    static void load(Then<> left = {}); ///< signs in at the conquest server first; `left` follows when it is closed

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;

private:
    void BuildRanking();

    ConquestGate& gate = part("gate");
    CBattleMenu& instMenu = part("instMenu");
    Registration ticks_; ///< until the war begins
    Registration refreshes_;
};
