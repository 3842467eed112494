#pragma once

#include "game/display/popup/main/GuildManagePopup.h"

/// The same where guilds belong to fan clans: the guild can follow the player to another one.
class ClanGuildManagePopup : public GuildManagePopup {
public:
    using GuildManagePopup::GuildManagePopup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override; ///< leaves alone what the player types
};
