#pragma once

#include "game/display/page/Page.h"

/// The battle. So far it only says that it is being built, and leads on to the town as the end of a battle does.
class DefencePage : public Page {
public:
    using Page::Page;

    void onCreated() override;

private:
    Button& btn_town = part("btn_town");
};
