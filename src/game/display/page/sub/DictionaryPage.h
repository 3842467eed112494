#pragma once

#include "game/display/Simple/Tabs.h"
#include "game/display/page/Page.h"
#include "platform/List.h"

/// The collection book. It lists the heroes by grade, and shows which heroes the player has.
class DictionaryPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;

private:
    void Build();

    Tabs& tabs = part("tabs");
    List& list = part("list");
    DisplayObject& instEventEffect = part("instEventEffect");
};
