#pragma once

#include "game/display/PageGuildLobby/CSlotGuildPlayer.h"
#include "game/display/Simple/CDrovGuage.h"
#include "game/display/page/Page.h"
#include "platform/Clock.h"
#include "platform/List.h"

/// The player's guild: its progress, its members, and the gifts between them.
class GuildLobbyPage : public Page {
public:
    using Page::Page;

    static void enter(); ///< opens the page after the player has joined or founded a guild

    void onCreated() override;
    void onActivated() override;
    void onDeactivated() override;
    void onChanged() override { BuildActivated(); }

private:
    void BuildActivated();
    void makeGiftPoint();

    List& list = part("list");
    CDrovGuage& instGuage = part("instGuage");
    Clip& insMCGiftRemain = part("insMCGiftRemain");
    Registration ticks_, leaving_;
    Clock::Timer refreshes_; ///< reloads the guild while the page is open
};
