#pragma once

#include "game/display/Simple/Tabs.h"
#include "game/display/page/sub/GuildPage.h"

/// The list of guilds in the edition for the streaming platform (Ostrel), where each guild supports a streamer. The
/// player can search for guilds by the streamer's name.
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
