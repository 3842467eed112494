// The equipment of heroes, their rebirth and their dismissal.

#include <algorithm>
#include <array>
#include <cstdlib>
#include <sstream>
#include <utility>

#include "Actions.h"
#include "Equipment.h"
#include "Strength.h"
#include "Tables.h"
#include "squads/Squad.h"

namespace {

using Equipment::mayWear, Equipment::modelOf, Equipment::places;

std::string placeOf(const Record& piece)
{
    const std::string type = modelOf(piece)["equip_type"].text();
    return std::find_if(std::begin(places), std::end(places), [&](const auto& place) { return place.second == type; })
        ->first;
}

/// Takes off the hero's piece of equipment in a slot such as "equip1" (the weapon), and adds it to `pieces`.
void takeOff(const Turn& turn, const Record& hero, const std::string& place, Records& pieces)
{
    if (const Record worn = turn.world.find("equip", "id", hero[place])) {
        worn["hero_id"] = 0;
        pieces.push_back(worn);
    }
    hero[place] = 0;
}

/// Gives a hero a piece of equipment, takes off the old piece of this type, and adds both pieces to `pieces`.
void putOn(const Turn& turn, const Record& hero, const Record& piece, Records& pieces)
{
    const std::string place = placeOf(piece);
    takeOff(turn, hero, place, pieces);
    hero[place] = piece["id"];
    piece["hero_id"] = hero["hero_id"];
    pieces.push_back(piece);
}

/// Returns the unused pieces of equipment that the hero can wear.
Records offered(const Turn& turn, const Record& hero)
{
    Records pieces = turn.world.all("equip");
    std::erase_if(pieces, [&](const Record& piece) { return piece["hero_id"] != 0 || !mayWear(hero, piece); });
    return pieces;
}

/// Returns the unused piece of equipment that would strengthen the hero's tower most, or else the hero's power in the
/// squad. Ignores pieces that would weaken either of them. Returns an empty record if no piece would help.
Record bestFor(const Turn& turn, const Record& hero)
{
    const auto strengthWith = [&](const Records& worn) {
        const Fighter fighter = Squads::fighter(turn.world, hero, worn);
        const double tower = fighter.atk * fighter.speed * Strength::of(hero, worn, "range");
        return std::pair(tower, fighter.power());
    };
    const Records worn = Strength::wornBy(turn.world, hero);
    const auto now = strengthWith(worn);
    auto most = now;
    Record best;
    for (const Record& piece : offered(turn, hero)) {
        Records changed = worn;
        std::erase_if(changed, [&, place = placeOf(piece)](const Record& old) { return old["id"].is(hero[place]); });
        changed.push_back(piece);
        const auto strength = strengthWith(changed);
        if (strength > most && strength.second >= now.second) most = strength, best = piece;
    }
    return best;
}

/// Replaces the hero by another one on all towers and in the squad. If `other` is 0, their places become empty.
void replace(Turn& turn, int hero_id, int other)
{
    const Record squad = turn.the("player_pvp");
    Records sections;
    for (const Record& section : turn.world.all("section")) {
        std::string lines = section["sub_type"].text();
        for (std::size_t place = 0; place < lines.size(); ++place) {
            const std::string tower = "h" + std::to_string(place + 1);
            if (section[tower] != hero_id) continue;
            section[tower] = other;
            if (!other) lines[place] = '0';
            sections.push_back(section);
        }
        section["sub_type"] = lines;
    }
    for (int place = 1; place <= 9; ++place)
        if (const std::string fighter = "hero" + std::to_string(place); squad[fighter] == hero_id)
            squad[fighter] = other;
    turn.answer("section_list", sections);
    turn.answer(squad);
}

Record kindOf(const Record& hero)
{
    return Tables::find("HeroModelList", "id", hero["hero_id"]);
}

/// Returns the heroes that a rebirth consumes. The request names one for each entry of `rebirth_material`.
Records materialsFor(const Turn& turn, const Record& hero)
{
    Records materials;
    const std::vector<int> named = turn.numbers("material_id");
    std::istringstream entries(kindOf(hero)["rebirth_material"].text());
    for (std::string entry; std::getline(entries, entry, ',');) {
        const int wanted = std::atoi(entry.c_str());
        const int id = materials.size() < named.size() ? named[materials.size()] : 0;
        const Record material = turn.world.find("hero", "hero_id", id);
        const bool fits = wanted > 0 ? id == wanted : kindOf(material)["grade"] == -wanted;
        turn.need(material && fits && hero["hero_id"] != id && !findIn(materials, "hero_id", id),
                  "not_enough_material");
        turn.need(material["train_type"] == 0, "hero_in_train");
        materials.push_back(material);
    }
    return materials;
}

/// Removes a hero from all towers and the squad, and adds the hero's equipment to `pieces`.
void removeFromPlaces(Turn& turn, const Record& hero, Records& pieces)
{
    for (const auto& [place, type] : places) takeOff(turn, hero, place, pieces);
    replace(turn, hero["hero_id"], 0);
}

/// Adds the hero with the id `other`, who takes over the level and the equipment of `hero`. The caller then removes
/// `hero`.
Record turnInto(Turn& turn, const Record& hero, int other, Records& pieces)
{
    const Record reborn = turn.world.add(hero);
    reborn["hero_id"] = other;
    for (const auto& [place, type] : places)
        if (const Record worn = turn.world.find("equip", "id", hero[place])) {
            worn["hero_id"] = other;
            pieces.push_back(worn);
        }
    replace(turn, hero["hero_id"], other);
    return reborn;
}

/// Called if a rebirth would turn `hero` into a hero that the player already has: `other`. Makes `other` stronger.
void mergeInto(Turn& turn, const Record& other, const Record& hero, Records& pieces)
{
    const int most = kindOf(other)["max_enhance"];
    turn.need(other["enhance"] < most, "max_enhance_hero");
    for (const char* skill : {"exp", "enhance", "sub_type1", "sub_type2"})
        other[skill] = std::max(int(other[skill]), int(hero[skill]));
    other["enhance"] = std::min(most, other["enhance"] + 1);
    removeFromPlaces(turn, hero, pieces);
}

const Actions heroes{
    {"hero/doEquip",
     [](Turn& turn) {
         const Record hero = turn.the("hero"), piece = turn.the("equip");
         turn.need(piece["hero_id"] == 0, "equip_in_equiped");
         turn.need(mayWear(hero, piece), "invalid_equip_type");
         Records changed;
         putOn(turn, hero, piece, changed);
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
    {"hero/doAutoEquip",
     [](Turn& turn) {
         const Record hero = turn.the("hero");
         Records changed;
         while (const Record piece = bestFor(turn, hero)) putOn(turn, hero, piece, changed);
         turn.count("AutoEquipCount");
         turn.answer(hero);
         turn.answer("equip_list", changed);
     }},
    {"hero/doUnequipAll",
     [](Turn& turn) {
         const Record hero = turn.the("hero");
         Records changed;
         for (const auto& [place, type] : places) takeOff(turn, hero, place, changed);
         turn.need(!changed.empty(), "no_equiped_equip");
         turn.answer(hero);
         turn.answer("equip_list", changed);
     }},
    {"hero/doFire",
     [](Turn& turn) {
         const Record hero = turn.the("hero");
         for (const auto& [place, type] : places) turn.need(hero[place] == 0, "hero_have_equip");
         turn.need(hero["train_type"] == 0, "hero_in_train");
         replace(turn, hero["hero_id"], 0);
         turn.answer(hero);
         turn.remove(hero);
     }},
    {"hero/doRebirth",
     [](Turn& turn) {
         const Record hero = turn.the("hero");
         const int next = kindOf(hero)["rebirth_hero"];
         turn.need(next > 0, "invalid_access");
         turn.need(hero["train_type"] == 0, "hero_in_train");
         Records gone = materialsFor(turn, hero), pieces;
         for (const Record& material : gone) removeFromPlaces(turn, material, pieces);
         const Record known = turn.world.find("hero", "hero_id", next);
         if (known) mergeInto(turn, known, hero, pieces);
         const Record reborn = known ? known : turnInto(turn, hero, next, pieces);
         gone.push_back(hero);
         turn.count("HeroRrbirthCount");
         turn.answer(reborn);
         turn.answer("hero_list", gone);
         turn.answer("equip_list", pieces);
         for (const Record& one : gone) turn.remove(one);
     }},
};

} // namespace
