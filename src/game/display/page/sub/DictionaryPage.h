#pragma once

#include "game/display/PageDictionary/DictionaryScroll.h"
#include "game/display/page/Page.h"

/// The collection book: all great heroes by their grades, and which of them the player has.
class DictionaryPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onDeactivated() override;

private:
    void choose(int tab);

    static constexpr int tabs = 3;

    std::vector<DictionaryScroll*> instList = parts<DictionaryScroll>("instList_", tabs);
    std::vector<DisplayObject*> lbl_tab = parts<DisplayObject>("lbl_tab_", tabs);
    DisplayObject& instEventEffect = part("instEventEffect");
};
