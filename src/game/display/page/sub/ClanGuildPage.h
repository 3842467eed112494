#pragma once

#include "game/display/Simple/Tabs.h"
#include "game/display/page/sub/GuildPage.h"

/// The `GuildPage` of the edition in which guilds belong to fan clans. Also finds guilds by their broadcaster.
class ClanGuildPage : public GuildPage {
public:
    using GuildPage::GuildPage;

    void onCreated() override;
    void onActivated() override;

protected:
    void request(const std::string& name) override;

private:
    void showKind();

    Tabs& tabs = part("tabs");
};
