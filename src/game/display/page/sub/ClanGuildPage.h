#pragma once

#include "game/display/Simple/Tabs.h"
#include "game/display/page/sub/GuildPage.h"

/// The same where guilds belong to fan clans: it finds them by their broadcaster, too.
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
