#pragma once

#include <map>
#include <string>
#include <vector>

#include "Reply.h"
#include "World.h"

/// The parameters of a request.
using Query = std::multimap<std::string, std::string>;

/// Why an action is refused: a code that the client has a text for.
struct Refusal {
    std::string code;
    int type = 2;
};

/// One request of a player: what it asks for, the game that it changes, and the answer.
class Turn {
public:
    Turn(World& world, const std::string& path, const Query& query, Reply& reply)
        : world(world), path_(path), query_(query), reply_(reply)
    {
    }

    World& world;

    // What the request asks for

    std::string text(const std::string& parameter) const;
    int number(const std::string& parameter) const;
    std::vector<int> numbers(const std::string& parameter) const; ///< of one that stands several times
    int amount() const; ///< its `count`: at least one, and no more than a client offers at once

    /// The record that the request names by its id, the("hero") by `hero_id`: what the player hasn't is refused. Or the
    /// only one that a player has, the("player_tax").
    Record the(const std::string& kind) const;

    /// The player's stack of an item or rune, which may be empty: stack("item", 17).
    Record stack(const std::string& kind, int id) const;

    // What it needs

    /// Ends the action: the player reads why, and nothing has changed.
    [[noreturn]] static void refuse(const std::string& code, int type = 2) { throw Refusal{code, type}; }
    static void need(bool condition, const std::string& code);

    /// Takes a price: "gold", "cash", "medal", or items by their key or id, "Accelerate", "i7". The stack of items
    /// joins the answer. Those that the request buys along (`cash`) are paid in cash, at the player's VIP price.
    void pay(const std::string& what, int count = 1);
    int priceOf(const Record& item_model) const; ///< of one, in cash, as the player's VIP level pays it
    void agree(int price) const;                 ///< nobody pays more than the `price` that he has seen

    /// Takes points, "ap", "bp", "dp" or "rp"; potions when they don't suffice; cash when there are none. Of a player
    /// who still learns it takes what he has.
    void payPoints(const std::string& points, int count, int potions = 1);

    // What it brings

    /// Gives what a reward code says, such as "i7*3 e21*1 h105*0 r3*1 g0*500 x0*30 m0*5 $0*10 v0*20", and tells it in
    /// the answer's `rewarded`. A hero who can't become stronger brings medals.
    void give(const std::string& code);

    /// The same, but equipment needs room in the storage.
    void store(const std::string& code);

    /// Why the hero can't join the player, or make one that he has stronger: the code of a refusal, or nothing.
    std::string obstacleTo(int hero_id) const;

    /// Counts for the quests that the request names: count("HeroTrainCount").
    void count(const std::string& goal);

    void answer(const Record& record) { reply_.root().add(record); }
    void answer(const char* list, const Records& records) { reply_.root().list(list, records); }
    void answer(const char* name, int value) { reply_.root().set(name, value); }
    void answer(const char* name, const std::string& value) { reply_.root().set(name, value); }
    Reply::Element answer() { return reply_.root(); }

    void remove(const Record& record); ///< from the game; tell it before

private:
    void payItem(const Record& model, int count, int bought);
    void buy(const Record& item_model, int count);

    const std::string& path_;
    const Query& query_;
    Reply& reply_;
};
