#include "Rewards.h"

#include <cstdio>
#include <sstream>

namespace {

Record stackOf(World& world, const char* kind, const char* field, int id, int count)
{
    Record stack = world.find(kind, field, id);
    if (!stack) {
        stack = world.add(kind);
        stack[field] = id;
    }
    stack["org_count"] = int(stack["count"]);
    stack["count"] += count;
    return stack;
}

Record newEquip(World& world, int model)
{
    const Record piece = world.add("equip");
    piece["id"] = int(world.all("equip").size()) + 1000;
    piece["equip_id"] = model;
    piece["level"] = 1;
    return piece;
}

Record hire(World& world, int hero_id)
{
    Record hero = world.find("hero", "hero_id", hero_id);
    if (hero) {
        hero["org_enhance"] = int(hero["enhance"]);
        hero["enhance"] += 1;
        return hero;
    }
    hero = world.add("hero");
    hero["hero_id"] = hero_id;
    hero["level"] = hero["sub_type1"] = hero["sub_type2"] = 1;
    return hero;
}

} // namespace

void give(World& world, const std::string& code, Reply& reply)
{
    Records items, pieces, heroes, runes;
    Reply::Element rewarded = reply.element("rewarded");
    std::istringstream tokens(code);
    for (std::string token; tokens >> token;) {
        char letter = 0;
        int id = 0, count = 0;
        if (std::sscanf(token.c_str(), "%c%d*%d", &letter, &id, &count) != 3) continue;
        const auto credit = [&](const char* field) {
            world.the("player")[field] += count;
            rewarded.set(field, count);
        };
        switch (letter) {
        case 'i':
            items.push_back(stackOf(world, "item", "item_id", id, count));
            break;
        case 'r':
            runes.push_back(stackOf(world, "rune", "rune_id", id, count));
            break;
        case 'e':
            pieces.push_back(newEquip(world, id));
            break;
        case 'h':
            heroes.push_back(hire(world, id));
            break;
        case 'g':
            credit("gold");
            break;
        case 'x':
            credit("exp");
            break;
        case 'm':
            credit("medal");
            break;
        case 'c':
            credit("cash");
            break;
        }
    }
    if (!pieces.empty()) rewarded.list("equip_list", pieces);
    if (!heroes.empty()) rewarded.list("hero_list", heroes);
    if (!items.empty()) rewarded.list("item_list", items);
    if (!runes.empty()) rewarded.list("rune_list", runes);
}
