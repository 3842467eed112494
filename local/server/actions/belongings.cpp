// Wearing, selling, opening and exchanging what the player owns.

#include <algorithm>
#include <array>

#include "Actions.h"
#include "Tables.h"

namespace {

/// What a hero wears, by the numbers of its places.
std::string placeOf(const Record& model)
{
    constexpr std::array types = {"Weapon", "Helm", "Armor", "Gloves", "Clip", "Shoes"};
    const auto type = std::find(types.begin(), types.end(), model["equip_type"].text());
    return "equip" + std::to_string(type - types.begin() + 1);
}

bool mayWear(const Record& hero, const Record& model)
{
    constexpr std::array types = {"Heaven", "Dark", "Nature", "Mortal"};
    const std::string type = Tables::find("HeroModelList", "id", hero["hero_id"])["type"].text();
    const auto digit = std::find(types.begin(), types.end(), type) - types.begin();
    return model["use_type"].text().substr(std::size_t(digit), 1) == "1";
}

/// Empties the place. What it held joins the list.
void takeOff(const Turn& turn, const Record& hero, const std::string& place, Records& pieces)
{
    if (const Record worn = turn.world.find("equip", "id", hero[place])) {
        worn["hero_id"] = 0;
        pieces.push_back(worn);
    }
    hero[place] = 0;
}

std::string times(int count, const std::string& code)
{
    std::string all;
    for (int i = 0; i < count; ++i) all += code + " ";
    return all;
}

const Actions belongings{
    {"hero/doEquip",
     [](Turn& turn) {
         const Record hero = turn.the("hero"), piece = turn.the("equip");
         const Record model = Tables::find("EquipModelList", "id", piece["equip_id"]);
         turn.need(piece["hero_id"] == 0, "equip_in_equiped");
         turn.need(mayWear(hero, model), "invalid_equip_type");
         turn.need(hero["level"] >= model["req_level"], "not_enough_hero_level");
         Records changed = {piece};
         takeOff(turn, hero, placeOf(model), changed);
         hero[placeOf(model)] = piece["id"];
         piece["hero_id"] = hero["hero_id"];
         turn.answer(hero);
         turn.answer("equip_list", changed);
     }},
    {"hero/doUnequip",
     [](Turn& turn) {
         const Record hero = turn.the("hero");
         Records changed;
         takeOff(turn, hero, "equip" + std::to_string(turn.number("order")), changed);
         turn.need(!changed.empty(), "no_equiped_equip");
         turn.answer(hero);
         turn.answer(changed.front());
     }},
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
