#pragma once

#include "game/display/popup/main/GuildMakePopup.h"

/// The same where guilds belong to fan clans: the new one joins the player's.
class ClanGuildMakePopup : public GuildMakePopup {
public:
    using GuildMakePopup::GuildMakePopup;

    void onActivated() override;
};
