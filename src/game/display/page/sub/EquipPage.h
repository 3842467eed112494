#pragma once

#include "game/display/Simple/Tabs.h"
#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/page/Page.h"

/// The forge: all equipment that the player owns, with a tab for each of a hero's six slots. A tapped piece can be
/// enhanced, imbued and, if it is titan equipment, evolved.
class EquipPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;

private:
    CSlotAssetBundleEx& instEquipSrc = part("instEquipSrc");
    Tabs& tabs = part("tabs");
    TextField& text_money = part("text_money");
};
