/*
 * Holds one choice from a fixed table whose row numbers also appear in the names of the buttons
 * and marks. A tap stores the row and calls `chosen`, which must be set by then, because an empty
 * `std::function` throws. The tap doesn't move the mark; that takes a call of `Build()`.
 */
#include "game/display/PageInventory/CUIComboFilter.h"

#include "game/data/model/EquipModel.h"
#include "lib/L.h"
#include "platform/Button.h"

const Announce<CUIComboFilter> announced;

namespace {

struct Entry {
    const char *equip_type, *label;
};

// The order must match the numbers of the "btn_" parts, and "all" must stay last, because `all` is
// computed as the last index: 7 rows give 6.
constexpr Entry entries[] = {{"Shoes", "UI_PAGE_INVENTORY_TEXT_BTN_TEXT_COMBO_SHOES"},
                             {"Clip", "UI_PAGE_INVENTORY_TEXT_BTN_TEXT_COMBO_ACCESSORY"},
                             {"Gloves", "UI_PAGE_INVENTORY_TEXT_BTN_TEXT_COMBO_HAND"},
                             {"Armor", "UI_PAGE_INVENTORY_TEXT_BTN_TEXT_COMBO_BODY"},
                             {"Helm", "UI_PAGE_INVENTORY_TEXT_BTN_TEXT_COMBO_HEAD"},
                             {"Weapon", "UI_PAGE_INVENTORY_TEXT_BTN_TEXT_COMBO_WEAPON"},
                             {"all", "UI_PAGE_INVENTORY_TEXT_BTN_TEXT_COMBO_ALL"}};
constexpr int all = int(std::size(entries)) - 1;

const Entry& entryOf(int choice)
{
    return entries[choice < 0 ? all : choice];
}

} // namespace

CUIComboFilter::CUIComboFilter(const ArtNode& art) : Clip(art)
{
    for (int i = 0; i <= all; ++i)
        part<Button>("btn_" + std::to_string(i)).onClick([this, i] {
            current_ = i;
            chosen();
        });
}

void CUIComboFilter::Build()
{
    // With the initial -1 no row is marked, although all types are shown. After a tap on "btn_6"
    // the filter is the same, but that row is marked.
    for (int i = 0; i <= all; ++i) part<DisplayObject>("instSelected_" + std::to_string(i)).visible = i == current_;
}

bool CUIComboFilter::shows(const EquipModel& model) const
{
    // A `std::string` makes the comparisons below compare characters, not pointers.
    const std::string type = entryOf(current_).equip_type;
    return type == "all" || type == model.equip_type;
}

std::string CUIComboFilter::label() const
{
    return L::g(entryOf(current_).label);
}
