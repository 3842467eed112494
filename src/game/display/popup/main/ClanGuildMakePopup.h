#pragma once

#include "game/display/popup/main/GuildMakePopup.h"

/// The `GuildMakePopup` for the streaming platform Ostrel, where guilds belong to fan clans. The new guild joins the
/// player's clan.
class ClanGuildMakePopup : public GuildMakePopup {
public:
    using GuildMakePopup::GuildMakePopup;

    void onActivated() override;
};
