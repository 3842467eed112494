/*
 * Turns reward and price codes into changes of the player's records. Both directions share the
 * parser read(), the `purses` table for amounts kept on the player record, and stackOf() for
 * counted things. give() adds what the code names and reports it in the answer; take() goes
 * through the whole price before it subtracts anything.
 */
#include "Rewards.h"

#include <cstdio>
#include <sstream>

namespace {

// Changes the count of a stack, which is created on first use. take() passes a negative count; a
// stack that reaches 0 keeps its record.
Record stackOf(World& world, const char* kind, const char* field, int id, int count)
{
    Record stack = world.find(kind, field, id);
    if (!stack) {
        stack = world.add(kind);
        stack[field] = id;
    }
    stack["count"] += count;
    return stack;
}

Record newEquip(World& world, int model)
{
    // Ids start at 1001 and continue after the highest one in use: with pieces 1001 and 1005, the
    // next is 1006.
    int last = 1000;
    for (const Record& known : world.all("equip")) last = std::max(last, int(known["id"]));
    const Record piece = world.add("equip");
    piece["id"] = last + 1;
    piece["equip_id"] = model;
    piece["level"] = 1;
    return piece;
}

// A hero that the player already has isn't added twice but gains one `enhance`.
Record hire(World& world, int hero_id)
{
    Record hero = world.find("hero", "hero_id", hero_id);
    if (hero) {
        hero["enhance"] += 1;
        return hero;
    }
    hero = world.add("hero");
    hero["hero_id"] = hero_id;
    hero["level"] = hero["sub_type1"] = hero["sub_type2"] = 1;
    return hero;
}

struct Token {
    char letter;
    int id, count;
};

std::vector<Token> read(const std::string& code)
{
    std::vector<Token> tokens;
    std::istringstream words(code);
    for (std::string word; words >> word;) {
        Token token{};
        // All three parts must be read, so a word without an amount, such as "i7", is skipped.
        if (std::sscanf(word.c_str(), "%c%d*%d", &token.letter, &token.id, &token.count) == 3) tokens.push_back(token);
    }
    return tokens;
}

/// What the player record counts.
struct Purse {
    char letter;
    const char *field, *lacks;
};

constexpr Purse purses[] = {{'g', "gold", "not_enough_gold"},
                            {'$', "cash", "not_enough_cash"},
                            {'m', "medal", "not_enough_medal"},
                            {'x', "exp", ""},
                            {'v', "vip_exp", ""}};

const Purse* purseOf(char letter)
{
    for (const Purse& purse : purses)
        if (purse.letter == letter) return &purse;
    return nullptr;
}

} // namespace

void give(World& world, const std::string& code, Reply& reply)
{
    Records items, pieces, heroes, runes;
    Reply::Element rewarded = reply.element("rewarded");
    for (const auto& [letter, id, count] : read(code)) {
        if (letter == 'i') items.push_back(stackOf(world, "item", "item_id", id, count));
        if (letter == 'r') runes.push_back(stackOf(world, "rune", "rune_id", id, count));
        // The count is ignored: "h105*0" still brings one hero.
        if (letter == 'h') heroes.push_back(hire(world, id));
        for (int i = 0; letter == 'e' && i < count; ++i) pieces.push_back(newEquip(world, id));
        if (const Purse* purse = purseOf(letter)) {
            world.the("player")[purse->field] += count;
            rewarded.set(purse->field, count);
        }
    }
    world.grow(); // the answer holds complete records
    // list() would create its element even for no records.
    if (!pieces.empty()) rewarded.list("equip_list", pieces);
    if (!heroes.empty()) rewarded.list("hero_list", heroes);
    if (!items.empty()) rewarded.list("item_list", items);
    if (!runes.empty()) rewarded.list("rune_list", runes);
}

bool take(World& world, const std::string& code, Reply& reply)
{
    const Record player = world.the("player");
    const auto price = read(code);
    // This pass changes nothing. With 600 in `gold` and two items of the model 7, the price
    // "g0*500 i7*3" is refused at its second word, and `gold` is still 600.
    for (const auto& [letter, id, count] : price) {
        const Purse* purse = purseOf(letter);
        if (purse && player[purse->field] < count) {
            reply.refuse(purse->lacks, letter == '$' ? 3 : 2); // the client leads on to the packs of gold
            return false;
        }
        if (letter == 'i' && world.find("item", "item_id", id)["count"] < count) {
            reply.refuse("not_enough_item");
            return false;
        }
    }
    for (const auto& [letter, id, count] : price) {
        if (const Purse* purse = purseOf(letter)) player[purse->field] -= count;
        if (letter == 'i') reply.add(stackOf(world, "item", "item_id", id, -count));
    }
    return true;
}
