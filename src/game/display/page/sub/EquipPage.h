#pragma once

#include "game/data/bean/Hero.h"
#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/page/Page.h"

/// The forge: all equipment that the player owns, worn or not, in a tab for each of a hero's six places. What is tapped
/// there can be enhanced, imbued and, when it is divine, evolved.
class EquipPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;

private:
    void BuildActivated();
    void choose(int tab);

    CSlotAssetBundleEx& instEquipSrc = part("instEquipSrc");
    std::vector<DisplayObject*> lbl_tab = parts<DisplayObject>("lbl_tab_", Hero::slots);
    TextField& text_money = part("text_money");

    int tab_ = 0;
    Registration equip_changes_, player_changes_;
};
