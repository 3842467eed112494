/*
 * Shows the player's items on five tabs, one of which holds unworn equipment that can be sold in
 * bulk. Choosing a tab goes through `BuildActivated()`, which ends any selection, and then
 * `onChanged()`, which calls `BuildList()`. The visibility of `btn_sell_multi` doubles as the
 * state of the selection mode: while it is visible, `onChanged()` leaves the list alone. The order
 * matters, therefore: `selectMulti(false)` has to come before `onChanged()` if the list is to be
 * rebuilt.
 */
#include "game/display/page/sub/InventoryPage.h"

#include <algorithm>
#include <array>
#include <tuple>

#include "game/control/GameVarControl.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/GameView.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/logic/EquipLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<InventoryPage> announced{
    {.key = "inventory", .level = 2, .back_to = "frame", .tracked_as = "창고 화면", .tracked_twice = true}};

namespace {

struct Tab {
    const char* kind;    ///< type of the items on this tab
    const char* control; ///< name under which the tutorial can lock the tab
    const char* hint;
};

// The index is the number of the tab. `kind` serves both as the type that `stacksOf()` looks for
// and as the name of the flag behind the tab's badge.
constexpr std::array kinds = {
    Tab{"Item", "inven_tab", "UI_PAGE_INVENTORY_TEXT_HINT_ITEM"},
    Tab{"Package", "inven_tab", "UI_PAGE_INVENTORY_TEXT_HINT_PACKAGE"},
    Tab{"Equip", "inven_tab", ""},
    Tab{"HeroPiece", "inven_tab_hero", "UI_PAGE_INVENTORY_TEXT_HINT_HERO_PIECE"},
    Tab{"EquipPiece", "inven_tab_equip", "UI_PAGE_INVENTORY_TEXT_HINT_EQUIP_PIECE"},
};
// Must be the index of "Equip" in `kinds`; that tab is filled from `EquipData` instead of
// `ItemData`.
constexpr int equipment = 2;

/// Returns the sort key of a stack. Items from which equipment is made are sorted by that equipment.
auto orderOf(const Item& stack)
{
    static const EquipModel unknown;
    const auto made = stack.getEquipModel();
    const EquipModel& model = made ? *made : unknown;
    // Tuples compare from left to right and false sorts before true. So stacks that make equipment
    // come first, among them those with `is_god` above 0, then higher grades: the minus sign puts
    // grade 5 (-5) before grade 3 (-3). The item id settles ties. Stacks that make no equipment
    // share the values of `unknown`, so the id alone orders them.
    return std::tuple(made == nullptr, model.is_god <= 0, -model.grade, model.getEquipTypeInt(), stack.item_id);
}

std::vector<std::shared_ptr<Item>> stacksOf(const std::string& kind)
{
    auto stacks = ItemData::getItemList();
    // Works on the local list of stacks. Those without a model are dropped, because their type is
    // unknown.
    std::erase_if(stacks, [&](const auto& stack) {
        const auto model = stack->model();
        return !model || model->type != kind;
    });
    std::sort(stacks.begin(), stacks.end(), [](const auto& a, const auto& b) { return orderOf(*a) < orderOf(*b); });
    return stacks;
}

} // namespace

void InventoryPage::onCreated()
{
    instInvenAsset.SetSprite(*this, TypeTooltip::SELL);
    instInvenAsset.spared = &btn_sell_multi;
    instInvenAsset.selection_changed = [this] { showSelection(); };
    instUIComboFilter.chosen = [this] {
        // Hides the filter once a choice is made, and returns to the first page because the
        // filtered list may be shorter.
        instUIComboFilter.visible = false;
        instInvenAsset.CleanPage();
        BuildList();
    };
    tabs.tapped = [](int tab) { GameVarControl::save(kinds[tab].kind, false); }; // removes the mark for new items
    const auto choose = [this] {
        instInvenAsset.CleanPage();
        BuildActivated();
    };
    std::vector<std::string> controls;
    for (const Tab& tab : kinds) controls.push_back(tab.control);
    tabs.onChosen(choose, controls);
    onTap(btn_combo_filter, "btn_click1", "after_tutorial", [this] {
        instUIComboFilter.visible = !instUIComboFilter.visible;
        instUIComboFilter.Build();
    });
    onTap(btn_select_multi, "btn_click1", "after_tutorial", [this] { selectMulti(true); });
    onTap(btn_sell_multi, "btn_click1", [this] { sellSelection(); });
    onTap(btn_cancel, "btn_click2", [this] {
        selectMulti(false);
        // Catches up on changes that were held back from the list during the selection.
        onChanged();
    });
}

void InventoryPage::onActivated(std::optional<int> tab)
{
    // Without a value, the tab chosen earlier stays.
    if (tab) tabs.choose(*tab);
    instInvenAsset.CleanPage();
    BuildActivated();
    // Has to follow `BuildActivated()`, whose call of `selectMulti()` writes another text into the
    // same field.
    text_info_multisell.setText(L::g("UI_PAGE_INVENTORY_TEXT_MSG_MULTI_SELL"));
}

void InventoryPage::BuildActivated()
{
    const auto vip = GameData::getVip();
    text_desc.setText(vip ? vip->inven_view_msg : "");
    text_hint.setText(L::g(kinds[tabs.chosen()].hint));
    instBgEquipDown.visible = tabs.chosen() == equipment;
    instUIComboFilter.visible = false;
    selectMulti(false);
    onChanged();
}

void InventoryPage::onChanged()
{
    // The flag "Item" is set while the player has new items, the flag "Equip" while they have new equipment, and so on.
    for (int tab = 0; tab < int(kinds.size()); ++tab) tabs.setBadge(tab, GameVarControl::flag(kinds[tab].kind));
    text_gold.setText(StringUtil::commaInt(GameData::player->gold));
    if (!btn_sell_multi.visible) BuildList(); // the list must not change while the player selects from it
}

void InventoryPage::BuildList()
{
    if (tabs.chosen() != equipment) return instInvenAsset.Build(stacksOf(kinds[tabs.chosen()].kind));

    const auto vip = GameData::getVip();
    const int places = vip ? vip->inven_max : 0;
    auto pieces = EquipData::getUnequipedList();
    // Counted before the filter is applied, because hidden pieces take up places too.
    text_slot_count.setText(std::to_string(pieces.size()) + "/" + std::to_string(places));
    // 50 pieces in 50 places already count as full. Without VIP data the limit is unknown, and the
    // notice stays hidden.
    text_full.visible = vip && int(pieces.size()) >= places;
    btn_combo_filter.setLabel(instUIComboFilter.label());
    std::erase_if(pieces, [this](const auto& piece) {
        const auto model = piece->model();
        return !model || !instUIComboFilter.shows(*model);
    });
    // Passes the number of places only if it is known; 0 means that it isn't.
    instInvenAsset.Build(pieces, places > 0 ? std::optional(places) : std::nullopt);
}

/// Starts or ends the selection of several pieces of equipment, which are then sold together.
void InventoryPage::selectMulti(bool is_on)
{
    btn_select_multi.visible = !is_on;
    btn_sell_multi.visible = btn_cancel.visible = is_on;
    text_info_multisell.setText(L::g("UI_PAGE_INVENTORY_TEXT_MSG_MULTI_SELL_ENABLE"));
    instInvenAsset.SetIsSelectMulti(is_on);
}

void InventoryPage::showSelection()
{
    // The selection can also change while the mode is off. The button and the text are left alone
    // then.
    if (!btn_sell_multi.visible) return;
    const auto count = instInvenAsset.GetSelectedArray().size();
    btn_sell_multi.enable(count > 0);
    text_info_multisell.setText(count > 0 ? L::g("UI_PAGE_INVENTORY_TEXT_MSG_ITEM_SELECTED", count)
                                          : L::g("UI_PAGE_INVENTORY_TEXT_MSG_NO_ITEM_SELECTED"));
}

void InventoryPage::sellSelection()
{
    // A copy of the ids, which the callback below keeps. What is sold is therefore exactly what
    // the question counted and priced.
    const std::vector<int> selection = instInvenAsset.GetSelectedArray();
    int price = 0;
    bool has_material = false;
    // Ids that no longer belong to a piece add nothing to the price. A single piece with
    // `is_material` above 0 is enough to switch to the question that mentions materials.
    for (const int id : selection)
        if (const auto piece = EquipData::getEquip(id)) {
            const auto model = piece->model();
            price += piece->sell_cost;
            has_material = has_material || (model && model->is_material > 0);
        }
    const char* question =
        has_material ? "UI_PAGE_INVENTORY_TEXT_MSG_SELL_WITHIN_MATERIAL" : "UI_PAGE_INVENTORY_TEXT_MSG_DO_MULTI_SELL";
    DecidePopup::load(L::g(question, selection.size(), price), [this, selection] {
        EquipLogic::sellMulti(selection);
        selectMulti(false);
    });
}
