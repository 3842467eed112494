#pragma once

#include "game/display/page/Page.h"
#include "platform/InputField.h"
#include "platform/List.h"

/// Where a player without a guild finds one, or founds his own.
class GuildPage : public Page {
public:
    using Page::Page;

    static void load(); ///< that of the edition

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

protected:
    virtual void request(const std::string& name); ///< the guilds that are found by it

    InputField& text_input_name = part("text_input_name");

private:
    void search();

    List& list = part("list");
    Clip& instBoxMsg = part("instBoxMsg");
};
