// The squad that fights in the arena, the dungeon and the boss raid, and its runes.

#include <algorithm>

#include "Actions.h"
#include "Tables.h"
#include "squads/Squad.h"

namespace {

constexpr int places = 8, rune_slots = 7, fused = 3;

std::string heroAt(int place)
{
    return "hero" + std::to_string(place);
}

std::string runeAt(int slot)
{
    return "rune" + std::to_string(slot);
}

void answerSquad(Turn& turn)
{
    turn.answer("hero_list", turn.world.all("hero"));
    turn.answer(turn.the("player_pvp"));
}

/// Puts a hero in a place of the squad. If the hero comes from another place, the hero who stood in the new place moves
/// to the old one.
void place(Turn& turn)
{
    const Record hero = turn.the("hero"), squad = turn.the("player_pvp");
    const int to = turn.number("order");
    turn.need(to >= 1 && to <= std::min(places, int(turn.the("player")["squad_slot_max"])), "max_squad_slot");
    for (int place = 1; place <= places; ++place)
        if (squad[heroAt(place)].is(hero["hero_id"])) squad[heroAt(place)] = squad[heroAt(to)];
    squad[heroAt(to)] = hero["hero_id"];
    answerSquad(turn);
}

void chooseStrongest(Turn& turn)
{
    const Record squad = turn.the("player_pvp");
    for (int place = 1; place <= places; ++place) squad[heroAt(place)] = 0;
    for (const Fighter& fighter : Squads::strongest(turn.world)) squad[heroAt(fighter.place)] = fighter.hero_id;
    answerSquad(turn);
}

// Runes

Record modelOf(const Record& rune)
{
    return Tables::find("RuneModelList", "id", rune["rune_id"]);
}

/// Answers with all runes, and marks those that are in use.
void answerRunes(Turn& turn)
{
    const Record worn = turn.the("player_equip");
    for (const Record& rune : turn.world.all("rune")) {
        rune["equiped"] = 0;
        for (int slot = 1; slot <= rune_slots; ++slot)
            if (worn[runeAt(slot)].is(rune["rune_id"])) rune["equiped"] = 1;
    }
    turn.answer(worn);
    turn.answer("rune_list", turn.world.all("rune"));
}

/// Puts a rune in a slot. Only one rune of each type can be in use; it can be moved to another slot.
void setRune(Turn& turn)
{
    const Record rune = turn.the("rune"), worn = turn.the("player_equip");
    const int to = turn.number("order");
    turn.need(rune["count"] > 0, "not_enough_rune");
    turn.need(to >= 1 && to <= std::min(rune_slots, int(turn.the("player")["rune_slot_max"])), "not_enough_rune_slot");
    for (int slot = 1; slot <= rune_slots; ++slot) {
        if (slot == to) continue;
        if (worn[runeAt(slot)].is(rune["rune_id"])) worn[runeAt(slot)] = 0;
        const Record other = Tables::find("RuneModelList", "id", worn[runeAt(slot)]);
        turn.need(!other || !other["type"].is(modelOf(rune)["type"]), "already_equal_type");
    }
    worn[runeAt(to)] = rune["rune_id"];
    answerRunes(turn);
}

void takeRunes(Turn& turn)
{
    const Record worn = turn.the("player_equip");
    bool any = false;
    for (int slot = 1; slot <= rune_slots; ++slot) {
        any = any || worn[runeAt(slot)] > 0;
        worn[runeAt(slot)] = 0;
    }
    turn.need(any, "no_rune_clear");
    answerRunes(turn);
}

/// Fuses three equal runes into one of the next level. Missing runes are replaced by raw runes, a kind of item: one for
/// a missing rune of level 1, three for level 2, and nine for level 3.
void fuse(Turn& turn)
{
    const Record rune = turn.the("rune"), model = modelOf(rune);
    const int count = turn.number("count"), bought = turn.number("cash_count");
    turn.need(count > 0 && count <= rune["count"], "invalid_item_count");
    turn.need(model["next_id"] > 0, "invalid_access");
    const int free = rune["count"] - rune["equiped"], missing = std::max(0, fused * count - free);
    if (missing > 0) {
        int raw = missing;
        for (int level = 1; level < model["level"]; ++level) raw *= fused;
        turn.need(free > 0 && bought >= raw, "not_enough_rune");
        turn.pay("i" + model["sell_item_id"].text(), raw);
    }
    rune["count"] -= fused * count - missing;
    const Record made = turn.stack("rune", model["next_id"]);
    made["count"] += count;
    turn.answer("rune_list", {rune, made});
}

const Actions squad{
    {"pvp/squad/doAddSquad", place},
    {"pvp/squad/doAutoSquad", chooseStrongest},
    {"pvp/squad/doBreakSquad",
     [](Turn& turn) {
         for (int place = 1; place <= places; ++place) turn.the("player_pvp")[heroAt(place)] = 0;
         answerSquad(turn);
     }},
    {"rune/doEquipRune", setRune},
    {"rune/doClearRuneEquip", takeRunes},
    {"rune/doCompose", fuse},
    {"rune/doComposeCash", fuse},
};

} // namespace
