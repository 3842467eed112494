// Selling, opening and exchanging what the player owns.

#include "Actions.h"
#include "Tables.h"

namespace {

std::string times(int count, const std::string& code)
{
    std::string all;
    for (int i = 0; i < count; ++i) all += code + " ";
    return all;
}

const Actions belongings{
    {"equip/doSell",
     [](Turn& turn) {
         Records sold;
         for (const int id : turn.numbers("equip_id")) {
             const Record piece = turn.world.find("equip", "id", id);
             turn.need(bool(piece), "invalid_owner");
             turn.need(piece["hero_id"] == 0, "equip_in_equiped");
             turn.the("player")["gold"] += piece["sell_cost"];
             sold.push_back(piece);
         }
         turn.answer("equip_list", sold);
         for (const Record& piece : sold) turn.remove(piece);
     }},
    {"item/doPackage",
     [](Turn& turn) {
         const int count = turn.number("count");
         const Record model = Tables::find("ItemModelList", "id", turn.the("item")["item_id"]);
         turn.need(model.is("type", "Package") && count > 0, "invalid_access");
         turn.pay("i" + model["id"].text(), count);
         turn.give(times(count, model["holds"].text()));
     }},
    {"item/doCompose",
     [](Turn& turn) {
         const Record model = Tables::find("ItemModelList", "id", turn.the("item")["item_id"]);
         const bool makes_hero = model.is("type", "HeroPiece");
         turn.need(makes_hero || model.is("type", "EquipPiece"), "invalid_access");
         turn.pay("i" + model["id"].text(), model["compose_cnt"]);
         turn.give((makes_hero ? "h" : "e") + model["piece_id"].text() + (makes_hero ? "*0" : "*1"));
         turn.count(makes_hero ? "HeroPieceCount" : "EquipPieceCount");
     }},
    {"rune/doEquipRune",
     [](Turn& turn) {
         const Record rune = turn.the("rune"), equip = turn.the("player_equip");
         const int order = turn.number("order");
         const std::string place = "rune" + std::to_string(order);
         turn.need(order >= 1 && order <= turn.the("player")["rune_slot_max"], "not_enough_rune_slot");
         turn.need(rune["count"] > 0, "not_enough_rune");
         const std::string type = Tables::find("RuneModelList", "id", rune["rune_id"])["type"].text();
         for (const std::string other : {"rune1", "rune2", "rune3", "rune4", "rune5", "rune6", "rune7"}) {
             const Record set = Tables::find("RuneModelList", "id", equip[other]);
             turn.need(other == place || !set || !set.is("type", type), "already_equal_type");
         }
         const Record old = turn.world.find("rune", "rune_id", equip[place]);
         if (old) old["equiped"] = 0;
         rune["equiped"] = 1;
         equip[place] = rune["rune_id"];
         turn.answer(equip);
         turn.answer("rune_list", old ? Records{old, rune} : Records{rune});
     }},
};

} // namespace
