#pragma once

#include "game/display/page/Page.h"

/// The town. So far it greets the player and shows the land; its menus are being built.
class FramePage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;

private:
    TextField& text_name = part("text_name");
    TextField& text_level = part("text_level");
    TextField& text_silver = part("text_silver");
    TextField& text_gold = part("text_gold");
    Registration player_changes;
};
