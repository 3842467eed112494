#pragma once

#include "game/display/popup/main/GuildManagePopup.h"

/// The `GuildManagePopup` of the edition in which guilds belong to fan clans. The guild can follow the player to
/// another clan.
class ClanGuildManagePopup : public GuildManagePopup {
public:
    using GuildManagePopup::GuildManagePopup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override; ///< keeps the text that the player is typing
};
