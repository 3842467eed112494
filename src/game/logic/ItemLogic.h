#pragma once

#include <string>
#include <vector>

#include "game/data/PaidItems.h"
#include "lib/Then.h"

class Element;

/// The actions on item stacks, the shop and the draws.
class ItemLogic {
public:
    /// An action that uses up items. A player who lacks some is first asked to pay them in gold. He may go to the shop
    /// instead: `left` closes the popups that stand in the way.
    static void useOrBuy(const std::string& item_key, int count, Then<const PaidItems&> act, Then<> left = {});

    static void buy(int item_id, int count, int price); ///< from the shop, at the price that the player has seen
    static void bought(const Element& answer);          ///< takes what any shop has sold, and says so
    static void renewPrices();                          ///< they may have changed since the login

    static void sell(int item_id, int count);
    static void sellMulti(const std::vector<int>& item_ids); ///< whole stacks
    static void compose(int item_id);                        ///< pieces into the hero or equipment that they make

    /// Opens so many packages of a stack. `openPackageDirect` tells in short what was in them, the other shows it.
    static void openPackage(int item_id, int count = 1);
    static void openPackageDirect(int item_id, int count = 1);

    static void reqGachaPage(Then<> loaded); ///< the draws' state
    static void reqGachaPageOnly();          ///< the same, unnoticed by the player
    static void doGachaEventReward(int event_id);
};
