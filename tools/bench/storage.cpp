// Measures the storage page with 1000 pieces of equipment and 1000 kinds of items.

#include "bench.h"
#include "game/data/EquipData.h"
#include "game/data/ItemData.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/InventoryPage.h"
#include "platform/Screen.h"
#include "platform/Stage.h"

namespace {

/// Returns a list of records with ids from 1. `fields` gets an id and returns the markup of this record's fields.
template <class Fields>
Element listOf(const std::string& list, const std::string& record, int count, Fields fields)
{
    std::string text = "<response><" + list + ">";
    for (int id = 1; id <= count; ++id) text += "<" + record + ">" + fields(id) + "</" + record + ">";
    return Element::parse(text + "</" + list + "></response>").root;
}

// Puts the value into the markup unescaped, so a value must not contain characters such as "<" or
// "&".
std::string field(const std::string& name, const std::string& value)
{
    return "<" + name + ">" + value + "</" + name + ">";
}

std::string field(const std::string& name, int value)
{
    return field(name, std::to_string(value));
}

// Fills the models and the lists of both kinds of possessions. The ids run from 1 in each list, so
// references between the lists can be calculated instead of looked up.
void own(int pieces, int stacks)
{
    constexpr int kinds = 50;
    constexpr const char* types[] = {"Weapon", "Helm", "Armor", "Gloves", "Shoes", "Clip"};

    // Grade and type both follow from id % 6 and so change together: id 7 gets grade 2 and "Helm",
    // id 12 gets grade 1 and "Weapon".
    EquipData::initModel(listOf("equip_model_list", "equip_model", kinds, [&](int id) {
        return field("id", id) + field("grade", id % 6 + 1) + field("equip_type", types[id % 6]) +
               field("image", "equip/sword-1");
    }));
    EquipData::initList(listOf("equip_list", "equip", pieces, [](int id) {
        // The modulo keeps equip_id within 1 to 50, the ids of the models above, so 1000 pieces
        // share each model 20 times. Levels spread over 1 to 40: ids 1, 2 and 6 get 8, 15 and 3.
        return field("id", id) + field("equip_id", id % kinds + 1) + field("level", id * 7 % 40 + 1);
    }));
    ItemData::initModel(listOf("item_model_list", "item_model", stacks, [](int id) {
        // Odd ids become "Item" and even ones "EquipPiece". Both carry a piece_id within the range
        // of the equipment models.
        return field("id", id) + field("type", id % 2 ? "Item" : "EquipPiece") + field("image", "item/seal") +
               field("piece_id", id % kinds + 1);
    }));
    ItemData::initList(
        listOf("item_list", "item", stacks, [](int id) { return field("item_id", id) + field("count", 3); }));
}

} // namespace

void benchStorage(Screen& screen)
{
    constexpr int tabs = 5;

    own(1000, 1000);
    double longest = 0;
    for (int tab = 0; tab < tabs; ++tab) {
        // Drawing belongs to the measured work, as opening a page alone doesn't include the cost
        // of putting it on the screen.
        const auto open = [&] {
            Page::open<InventoryPage>(tab);
            screen.draw(Stage::root());
        };
        // One run per tab, because milliseconds() returns the fastest run and a repetition could
        // hide a slow first opening. The maximum keeps one slow tab from disappearing among quick
        // ones.
        longest = std::max(longest, milliseconds(open, 1));
    }
    report("milliseconds-to-open-2000-stored-things", longest, 100);
}
