// Selling items and equipment, opening packages, and combining pieces into heroes or equipment. The chances of packages
// are in tables/PackageModelList.xml.

#include <cstdint>

#include "Actions.h"
#include "Rules.h"
#include "Tables.h"

namespace {

// Turns what the player owns into something else: stacks and equipment into gold, packages into
// their content, pieces into heroes or equipment. Content travels as text, a list of codes
// separated by spaces: `contentOf()` draws it for one package, "item/doPackage" joins the texts of
// several, and `turn.store()` takes the result. Both sales of items go through `sell()`, while
// equipment has no count and is removed piece by piece.
constexpr int one_at_a_time = 2; ///< `use_type` of packages that are opened one by one

/// Returns the content of a package, which is partly random. If possible, avoids heroes that the player can't get, for
/// example because there is no room for another hero.
std::string contentOf(const Turn& turn, const Record& package)
{
    std::string content = package["holds"].text(), drawn, all;
    // One number picks at most one row, because the chances are subtracted in turn. With chances
    // of 30 and 50 and a draw of 45, the first row fails and leaves 15, and 15 < 50 picks the
    // second. `left` is then -35, which keeps later rows from being picked.
    int left = Rules::random(100);
    for (const Record& gift : Tables::rows("PackageModelList")) {
        if (!gift["item_id"].is(package["id"])) continue;
        if (left >= 0 && left < gift["chance"]) drawn = gift["one_of"].text();
        left -= gift["chance"];
        all += gift["one_of"].text() + " ";
    }
    // The order matters: first the drawn row without impossible gifts, then the possible gifts of
    // all rows, and last the drawn row as it is, so that a package isn't empty just because
    // nothing suits the player.
    for (const std::string& choices : {turn.possible(drawn), turn.possible(all), drawn})
        if (!choices.empty()) return content + " " + Rules::oneOf(choices);
    return content;
}

Record modelOf(const Record& stack)
{
    return Tables::find("ItemModelList", "id", stack["item_id"]);
}

void sell(Turn& turn, const Record& stack, int count)
{
    const Record model = modelOf(stack);
    turn.need(!model.is("type", "Package") && !model.is("type", "Rune"), "invalid_access");
    turn.need(count > 0, "invalid_item_count");
    turn.need(stack["count"] >= count, "not_enough_item_sell");
    stack["count"] -= count;
    // The product is computed in 64 bits, since price times count could exceed an int.
    turn.the("player")["gold"] += std::int64_t(model["sell_value"]) * count;
}

const Actions belongings{
    {"item/doSell",
     [](Turn& turn) {
         const Record stack = turn.the("item");
         sell(turn, stack, turn.number("count"));
         turn.answer(stack);
     }},
    {"item/doSellMulti",
     [](Turn& turn) {
         Records stacks;
         for (const int id : turn.numbers("item_id")) {
             // Sells the whole stack. An id that is sent twice finds a count of 0 the second time
             // and is refused by `sell()`.
             stacks.push_back(turn.world.find("item", "item_id", id));
             sell(turn, stacks.back(), stacks.back()["count"]);
         }
         turn.answer("item_list", stacks);
     }},
    {"equip/doSell",
     [](Turn& turn) {
         for (const int id : turn.numbers("equip_id")) {
             const Record piece = turn.world.find("equip", "id", id);
             turn.need(bool(piece), "invalid_owner");
             turn.need(piece["hero_id"] == 0, "equip_in_equiped");
             turn.the("player")["gold"] += piece["sell_cost"];
             // The piece is answered while its record still exists, so this must stay before the
             // removal.
             turn.answer("equip_list", {piece});
             turn.remove(piece);
         }
     }},
    {"item/doPackage",
     [](Turn& turn) {
         const Record stack = turn.the("item"), model = modelOf(stack);
         const int count = turn.number("count");
         turn.need(model.is("type", "Package") && count > 0, "invalid_access");
         turn.need(stack["count"] >= count, "not_enough_item");
         turn.need(count == 1 || model["use_type"] != one_at_a_time, "invalid_item_count");
         std::string content = contentOf(turn, model);
         // The first package is taken without a check of the room here. If 5 are requested and the
         // third wouldn't fit, the loop ends with `opened` at 2, and only 2 are paid below.
         int opened = 1;
         for (; opened < count; ++opened) {
             const std::string next = content + " " + contentOf(turn, model);
             if (!turn.hasRoomFor(next)) break; // the player keeps the packages whose content wouldn't fit
             content = next;
         }
         turn.pay("i" + model["id"].text(), opened);
         turn.store(content);
     }},
    {"item/doCompose",
     [](Turn& turn) {
         const Record model = modelOf(turn.the("item"));
         const bool makes_hero = model.is("type", "HeroPiece");
         turn.need(makes_hero || model.is("type", "EquipPiece"), "invalid_access");
         const std::string obstacle = makes_hero ? turn.obstacleTo(model["piece_id"]) : "";
         // A hero at "max_enhance_hero" can still be composed, while any other obstacle refuses
         // the request before pieces are paid.
         turn.need(obstacle.empty() || obstacle == "max_enhance_hero", obstacle);
         turn.pay("i" + model["id"].text(), model["compose_cnt"]);
         turn.store((makes_hero ? "h" : "e") + model["piece_id"].text() + (makes_hero ? "*0" : "*1"));
         turn.count(makes_hero ? "HeroPieceCount" : "EquipPieceCount");
     }},
};

} // namespace
