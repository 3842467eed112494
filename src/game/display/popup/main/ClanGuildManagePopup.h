#pragma once

#include "game/display/popup/main/GuildManagePopup.h"

/// The `GuildManagePopup` for the streaming platform Ostrel, where guilds belong to fan clans. A button moves the
/// player and the guild to another clan.
class ClanGuildManagePopup : public GuildManagePopup {
public:
    using GuildManagePopup::GuildManagePopup;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override; ///< updates only the clan's name, not the fields in which the player may be typing
};
