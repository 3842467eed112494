#pragma once

#include "game/display/page/Page.h"
#include "platform/InputField.h"
#include "platform/List.h"

/// The list of guilds, for players without a guild. The player can join a guild or found a new one.
class GuildPage : public Page {
public:
    using Page::Page;

    static void load(); ///< opens `ClanGuildPage` in the edition with fan clans, otherwise this page

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

protected:
    virtual void request(const std::string& name); ///< searches for guilds by name

    InputField& text_input_name = part("text_input_name");

private:
    void search();

    List& list = part("list");
    Clip& instBoxMsg = part("instBoxMsg");
};
