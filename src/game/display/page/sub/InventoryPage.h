#pragma once

#include <optional>

#include "game/display/PageInventory/CInvenAsset.h"
#include "game/display/PageInventory/CUIComboFilter.h"
#include "game/display/Simple/Tabs.h"
#include "game/display/page/Page.h"

/// The player's items and the equipment that no hero wears, with a tab for each kind. They can be sold, opened and
/// exchanged here.
class InventoryPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated(std::optional<int> tab); ///< without `tab`, keeps the last tab
    void onChanged() override;

private:
    void BuildActivated();
    void BuildList();
    void selectMulti(bool is_on);
    void showSelection();
    void sellSelection();

    Tabs& tabs = part("tabs");
    CInvenAsset& instInvenAsset = part("instInvenAsset");
    TextField& text_gold = part("text_gold");
    TextField& text_desc = part("text_desc");
    TextField& text_hint = part("text_hint");

    // Shown only on the equipment tab
    Clip& instBgEquipDown = part("instBgEquipDown");
    TextField& text_slot_count = part("instBgEquipDown.text_slot_count");
    TextField& text_full = part("instBgEquipDown.text_full");
    TextField& text_info_multisell = part("instBgEquipDown.text_info_multisell");
    Button& btn_combo_filter = part("instBgEquipDown.btn_combo_filter");
    Button& btn_select_multi = part("instBgEquipDown.btn_select_multi");
    Button& btn_sell_multi = part("instBgEquipDown.btn_sell_multi");
    Button& btn_cancel = part("instBgEquipDown.btn_cancel");
    CUIComboFilter& instUIComboFilter = part("instUIComboFilter");
};
