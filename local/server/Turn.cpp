/*
 * Carries out the common steps of a client's action: it reads the parameters, checks them, takes
 * payment and gives rewards. Each step changes the player's world and enters the result in the
 * reply, so that the client sees the same state. Code after `need()` and `refuse()` relies on them
 * to end the action when a condition fails. Prices run from `pay()` or `payPoints()` through
 * `payItem()` to `buy()`, which returns to `pay()` for the cash.
 */
#include "Turn.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <set>
#include <sstream>
#include <stdexcept>

#include "Guilds.h"
#include "Language.h"
#include "Protocol.h"
#include "Quests.h"
#include "Tables.h"
#include "lib/StringUtil.h"

namespace {

/// An amount that the player owns, such as gold. `letter` is used in reward texts such as "g0*500". `lacks` and
/// `refusal` are the code and type of the refusal if the player has too little.
struct Purse {
    // In reward texts, these letters are followed by the id 0, which has no meaning for an amount.
    char letter;
    const char *field, *lacks;
    int refusal = 2;
};

constexpr Purse purses[] = {{'g', "gold", "not_enough_gold"},
                            {'$', "cash", "not_enough_cash", 3}, // refusal 3: the client offers to buy more cash
                            {'m', "medal", "not_enough_medal"},
                            {'x', "exp", "invalid_access"},
                            {'v', "vip_exp", "invalid_access"}};

/// A kind of points, the potion that the player can pay with instead, and the record that contains the points.
struct Points {
    const char *field, *potion, *owner;
};

constexpr Points all_points[] = {{"ap", "ApPotion", "player"},
                                 {"bp", "BpPotion", "player"},
                                 {"dp", "DpPotion", "player"},
                                 {"rp", "RpPotion", "raid_player"}};

/// Returns the refusal for a player who has too few pieces of an item.
std::string lackOf(const Record& item_model)
{
    static const std::map<std::string, std::string> with_own_text = {
        {"ProtectEquipUpgrade", "not_enough_protect_item"}, {"BronzeMedal", "not_enough_item_pvp_market"},
        {"SilverMedal", "not_enough_item_pvp_market"},      {"GoldMedal", "not_enough_item_pvp_market"},
        {"PlatMedal", "not_enough_item_pvp_market"},        {"SoulStone", "not_enough_item_pvp_market_soul"}};
    const auto found = with_own_text.find(item_model["key"].text());
    return found == with_own_text.end() ? "not_enough_item" : found->second;
}

Record newEquip(World& world, int model)
{
    // The first piece gets the id 1001; with 1001 and 1005 present, the next is 1006. The highest
    // id is searched before the new record is added, which has no id yet.
    int last = 1000;
    for (const Record& known : world.all("equip")) last = std::max(last, int(known["id"]));
    const Record piece = world.add("equip");
    piece["id"] = last + 1;
    piece["equip_id"] = model;
    piece["level"] = 1;
    return piece;
}

/// Adds a hero, or strengthens the one that the player already has.
Record hire(World& world, int hero_id, int enhance)
{
    Record hero = world.find("hero", "hero_id", hero_id);
    const int most = Tables::find("HeroModelList", "id", hero_id)["max_enhance"];
    if (hero) {
        // The hero itself counts as one enhancement: from 3, another copy with 0 leads to 4, and
        // one with 2 to 6, but not beyond `most`. The outer `max` prevents a hero who is already
        // above the limit from being weakened.
        hero["enhance"] = std::max(int(hero["enhance"]), std::min(most, hero["enhance"] + enhance + 1));
        return hero;
    }
    hero = world.add("hero");
    hero["hero_id"] = hero_id;
    hero["level"] = hero["sub_type1"] = hero["sub_type2"] = 1;
    hero["enhance"] = std::min(most, enhance);
    return hero;
}

} // namespace

std::string Turn::sent(const std::string& parameter) const
{
    const auto value = query_.find(parameter);
    return value == query_.end() ? "" : value->second;
}

std::string Turn::text(const std::string& parameter) const
{
    return asWritten(sent(parameter));
}

std::string Turn::name(const std::string& parameter) const
{
    return StringUtil::trim(StringUtil::visible(sent(parameter)));
}

// A missing parameter, or one that doesn't start with a number, gives 0.
int Turn::number(const std::string& parameter) const
{
    return std::atoi(text(parameter).c_str());
}

// Reads a parameter that is sent several times: "quest=3&quest=5" gives 3 and 5. The list is empty
// if it is missing.
std::vector<int> Turn::numbers(const std::string& parameter) const
{
    std::vector<int> all;
    for (auto [value, end] = query_.equal_range(parameter); value != end; ++value)
        all.push_back(std::atoi(value->second.c_str()));
    return all;
}

int Turn::amount() const
{
    constexpr int most = 100;
    const int count = number("count");
    need(count >= 1 && count <= most, "invalid_item_count");
    return count;
}

Record Turn::the(const std::string& kind) const
{
    // Equipment and mails are found by their own `id`, because the `equip_id` of a piece names its
    // model: the parameter `equip_id=1005` means the piece with the id 1005. Heroes, items, runes
    // and sections exist once per model and are found by its id. Other kinds have a single record
    // per player.
    static const std::set<std::string> with_own_ids = {"equip", "mail"},
                                       with_ids_of_models = {"hero", "item", "rune", "section"};
    const std::string parameter = kind + "_id";
    const bool has_own_id = with_own_ids.contains(kind);
    if (!has_own_id && !with_ids_of_models.contains(kind)) return world.the(kind.c_str());
    const Record record = world.find(kind.c_str(), has_own_id ? "id" : parameter.c_str(), number(parameter));
    need(bool(record), "invalid_owner");
    return record;
}

// Creates an empty stack if there is none, so callers can read and change `count` without a check.
Record Turn::stack(const std::string& kind, int id) const
{
    const std::string key = kind + "_id";
    Record stack = world.find(kind.c_str(), key.c_str(), id);
    if (!stack) {
        stack = world.add(kind.c_str());
        stack[key] = id;
        stack["count"] = 0;
    }
    return stack;
}

void Turn::need(bool condition, const std::string& code)
{
    if (!condition) refuse(code);
}

void Turn::pay(const std::string& what, int count)
{
    // A negative count would add to the purse instead of charging it.
    need(count >= 0, "invalid_item_count");
    for (const Purse& purse : purses) {
        if (what != purse.field) continue;
        const Record player = world.the("player");
        if (player[purse.field] < count) refuse(purse.lacks, purse.refusal);
        player[purse.field] -= count;
        if (purse.letter == '$') player["cash_use"] += count;
        return;
    }
    Record model = Tables::find("ItemModelList", "key", what);
    // The key is tried first, because a key can start with "i", too. Otherwise, "i14" means the
    // item with the id 14.
    if (!model && what[0] == 'i') model = Tables::find("ItemModelList", "id", std::atoi(what.c_str() + 1));
    if (!model) throw std::logic_error("there is no price in \"" + what + "\"");
    // Requests name the number of pieces to buy with cash differently. Parameters that are missing
    // count as 0, so the sum is the one that was sent.
    payItem(model, count, number("cash") + number("buy_count") + number("cash_count"));
}

int Turn::priceOf(const Record& item_model) const
{
    const Record vip = Tables::find("VipModelList", "level", world.the("player")["vip"]);
    // The VIP discount is a share, and fractions are cut off: 99 with a discount of 0.2 costs 79.
    return int(item_model["sell_value"] * (1 - vip["shop_sale"].real()));
}

void Turn::refuseHigherPrice(int price) const
{
    // The client may send the total price that it showed. A lower price is accepted silently, a
    // higher one is refused, and without the parameter nothing is checked.
    need(text("price").empty() || price <= number("price"), "price_changed");
}

void Turn::payItem(const Record& model, int count, int bought)
{
    const Record held = stack("item", model["id"]);
    // With 3 pieces held, 5 needed and 2 to be bought, 2 are missing: the stack falls to 0, and
    // cash pays for the other 2. If just 1 was to be bought, the payment is refused before the
    // stack changes.
    const int missing = std::max(0, count - held["count"]);
    need(missing <= bought, lackOf(model));
    held["count"] -= count - missing;
    if (missing > 0) buy(model, missing);
    if (Protocol::promises(path_, "item"))
        answer(held);
    else
        answer("item_list", {held});
}

void Turn::buy(const Record& item_model, int count)
{
    const int price = count * priceOf(item_model);
    refuseHigherPrice(price);
    pay("cash", price);
}

void Turn::payPoints(const std::string& points, int count, int potions)
{
    for (const auto& [field, potion, owner] : all_points) {
        if (points != field) continue;
        Guilds::contribute(world, count);
        const Record who = world.the(owner);
        // During the tutorial (`tutorial` is 0), players with too few points pay only the points that they have.
        if (world.the("player")["tutorial"] == 0) count = std::min(count, int(who[field]));
        // During the tutorial, this is always true, because `count` was just limited to the
        // points. Otherwise, potions or cash pay the whole price, and the points stay as they are.
        if (who[field] >= count) {
            who[field] -= count;
            return;
        }
        // If there are too few potions, the player keeps them and pays the whole price in cash.
        const Record model = Tables::find("ItemModelList", "key", potion);
        if (stack("item", model["id"])["count"] >= potions)
            payItem(model, potions, 0);
        else
            buy(model, potions);
        return;
    }
    throw std::logic_error("there are no points \"" + points + "\"");
}

void Turn::give(const std::string& reward)
{
    Reply::Element rewarded = answer().the("rewarded");
    std::istringstream words(reward);
    for (std::string word; words >> word;) {
        char letter = 0;
        int id = 0, count = 0;
        // "i14*1" gives 'i', 14 and 1. A word in another form gets the letter 0, which matches no
        // reward and leads to the exception at the end.
        if (std::sscanf(word.c_str(), "%c%d*%d", &letter, &id, &count) != 3) letter = 0;
        const auto* purse = std::find_if(std::begin(purses), std::end(purses),
                                         [&](const Purse& purse) { return purse.letter == letter; });
        if (purse != std::end(purses)) {
            world.the("player")[purse->field] += count;
            // Amounts are added up, so the reply shows what was won in total, whereas items and
            // runes are listed as stacks with their new count.
            rewarded.set(purse->field, rewarded.number(purse->field) + count);
        } else if (letter == 'i' || letter == 'r') {
            const Record won = stack(letter == 'i' ? "item" : "rune", id);
            won["count"] += count;
            rewarded.list(letter == 'i' ? "item_list" : "rune_list", {won});
        } else if (letter == 'h' && obstacleTo(id) == "max_enhance_hero") {
            // A hero who can't be enhanced further is replaced by medals, as many as the temple
            // gives for the grade. A full list of heroes is not checked here; `possible()` removes
            // such heroes from a reward beforehand.
            const Record model = Tables::find("HeroModelList", "id", id);
            give("m0*" + findIn(Tables::rows("temple"), "grade", model["grade"])["medals"].text());
        } else if (letter == 'h') {
            rewarded.list("hero_list", {hire(world, id, count)});
        } else if (letter == 'e') {
            for (int i = 0; i < count; ++i) rewarded.list("equip_list", {newEquip(world, id)});
        } else {
            throw std::logic_error("there is no reward \"" + word + "\"");
        }
    }
}

void Turn::store(const std::string& reward)
{
    // Checked for the whole reward first, so a refusal leaves none of it with the player.
    need(hasRoomFor(reward), "max_count_equip");
    give(reward);
}

bool Turn::hasRoomFor(const std::string& reward) const
{
    std::istringstream words(reward);
    int added = 0;
    for (std::string word; words >> word;)
        if (word[0] == 'e') added += std::atoi(word.c_str() + word.find('*') + 1);
    const Records pieces = world.all("equip");
    // Pieces that a hero wears take no place. With 98 stored and 100 places, "e12*3" doesn't fit,
    // but a reward without equipment does, however full the store is.
    const auto stored = std::ranges::count_if(pieces, [](const Record& piece) { return piece["hero_id"] == 0; });
    const int places = Tables::find("VipModelList", "level", world.the("player")["vip"])["inven_max"];
    return added == 0 || stored + added <= places;
}

std::string Turn::obstacleTo(int hero_id) const
{
    // A hero whom the player owns needs no new place, so just the limit of enhancements matters.
    // An empty text means that nothing is in the way.
    if (const Record own = world.find("hero", "hero_id", hero_id)) {
        const Record model = Tables::find("HeroModelList", "id", hero_id);
        return own["enhance"] < model["max_enhance"] ? "" : "max_enhance_hero";
    }
    const int places = Tables::find("VipModelList", "level", world.the("player")["vip"])["hero_max"];
    return int(world.all("hero").size()) < places ? "" : "max_hero_slot";
}

std::string Turn::possible(const std::string& reward) const
{
    std::string all;
    std::istringstream words(reward);
    for (std::string word; words >> word;)
        if (word[0] != 'h' || obstacleTo(std::atoi(word.c_str() + 1)).empty()) all += word + " ";
    return all;
}

void Turn::count(const std::string& goal)
{
    Quests::count(world, numbers("quest"), goal, answer());
}

void Turn::remove(const Record& record)
{
    // The reply has to be written first, while the record still exists.
    reply_.write(record);
    world.remove(record);
}
