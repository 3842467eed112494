#pragma once

#include <map>
#include <string>
#include <vector>

#include "Reply.h"
#include "World.h"

/// The parameters of a request.
using Query = std::multimap<std::string, std::string>;

/// Why an action is refused. The client has a text for each code.
struct Refusal {
    std::string code;
    int type = 2;
};

/// A request of a player: its parameters, the game that it changes, and the answer. As in the protocol, `gold` is what
/// the player sees as silver, and `cash` is what the player sees as gold.
class Turn {
public:
    Turn(World& world, const std::string& path, const Query& query, Reply& reply)
        : world(world), path_(path), query_(query), reply_(reply)
    {
    }

    World& world;

    // Parameters

    std::string sent(const std::string& parameter) const; ///< returns the value exactly as the client has sent it
    std::string text(const std::string& parameter) const; ///< returns a text that is safe to store, see `asWritten()`
    std::string name(const std::string& parameter) const; ///< returns a typed name without the blanks around it
    int number(const std::string& parameter) const;
    std::vector<int> numbers(const std::string& parameter) const; ///< returns all values of a repeated parameter
    int amount() const; ///< returns the parameter `count`; refuses the action unless it is a number from 1 to 100

    /// Returns the record whose id the request contains: for the("hero"), the hero with the id in the parameter
    /// `hero_id`. Refuses the action if the player doesn't have it. Kinds such as "player_tax" need no id, because a
    /// player has only one record of them.
    Record the(const std::string& kind) const;

    /// Returns the player's stack of an item or rune, which may be empty: stack("item", 17).
    Record stack(const std::string& kind, int id) const;

    // Conditions and prices

    /// Ends the action and undoes its changes. The client shows the reason.
    [[noreturn]] static void refuse(const std::string& code, int type = 2) { throw Refusal{code, type}; }
    static void need(bool condition, const std::string& code);

    /// Takes a price: "gold", "cash" or "medal", or items by their key or id, such as "Accelerate" or "i7". Adds the
    /// count of the remaining items to the answer. If the player has too few items, buys the missing ones with the
    /// player's cash. The request must contain the number of items that the player has agreed to buy.
    void pay(const std::string& what, int count = 1);
    /// Returns the price of one item in cash, with the player's VIP discount.
    int priceOf(const Record& item_model) const;
    /// Refuses the action if `price` is higher than the price that the client has shown to the player. Clients send the
    /// shown price in the request.
    void refuseHigherPrice(int price) const;

    /// Takes points: "ap", "bp", "dp" or "rp". A player with too few points pays with potions instead, or with cash if
    /// there are too few potions. In the tutorial, takes no more points than the player has.
    void payPoints(const std::string& points, int count, int potions = 1);

    // Rewards and the answer

    /// Gives the player a reward, and adds it to the answer's `rewarded`. The reward text "i7*3 g0*500" stands for
    /// three items with the id 7, and 500 silver. The letters are:
    /// - `i` item, `e` equipment, `r` rune
    /// - `g` silver (`gold`), `$` gold (`cash`), `m` medals, `x` experience, `v` VIP experience
    /// - `h` hero: "h111*2" is the hero 111 with two enhancements. A player who already has this hero with all
    ///   enhancements gets medals instead.
    void give(const std::string& reward);

    /// Like `give()`, but refuses the whole action if the storage has no room for equipment in the reward.
    void store(const std::string& reward);
    bool hasRoomFor(const std::string& reward) const; ///< whether the storage has room for equipment in the reward

    /// Returns why the player can't get the hero, as an error code: there is no room for another hero, or the player
    /// already has this one with all enhancements. Returns an empty text if the player can get the hero.
    std::string obstacleTo(int hero_id) const;
    /// Removes the heroes from a reward text that the player can't get: see `obstacleTo()`.
    std::string possible(const std::string& reward) const;

    /// Advances quests with this goal, such as "HeroTrainCount". The request lists the quests that may advance.
    void count(const std::string& goal);

    void answer(const Record& record) { reply_.root().add(record); }
    void answer(const char* list, const Records& records) { reply_.root().list(list, records); }
    void answer(const char* name, int value) { reply_.root().set(name, value); }
    void answer(const char* name, const std::string& value) { reply_.root().set(name, value); }
    Reply::Element answer() { return reply_.root(); }

    /// Deletes the record from the game. To send the deleted record to the client, call `answer()` before `remove()`.
    void remove(const Record& record);

private:
    void payItem(const Record& model, int count, int bought);
    void buy(const Record& item_model, int count);

    const std::string& path_;
    const Query& query_;
    Reply& reply_;
};
