#pragma once

#include <string>
#include <vector>

#include "game/data/PaidItems.h"
#include "lib/Then.h"

struct Answer;

/// The actions on the player's items, in the shop, and in gacha events.
class ItemLogic {
public:
    /// Calls `act`, which sends an action that uses up items. If the player lacks some of the items, first offers to
    /// buy them for gold. If the player goes to the shop instead, calls `left`, which should close the open popups.
    static void useOrBuy(const std::string& item_key, int count, Then<const PaidItems&> act, Then<> left = {});

    static void buy(int item_id, int count, int price); ///< from the shop, at the price that the player has seen
    static void bought(const Answer& answer);           ///< shows what the player has bought
    static void renewPrices();                          ///< reloads prices that may have changed since the login

    static void sell(int item_id, int count);
    static void sellMulti(const std::vector<int>& item_ids); ///< sells whole stacks
    static void compose(int item_id); ///< makes a hero or equipment from the shards that the player has collected

    /// Open packages and show a list of their content. For a single reward, such as a hero or 500 silver,
    /// `openPackageDirect()` shows only a message.
    static void openPackage(int item_id, int count = 1);
    static void openPackageDirect(int item_id, int count = 1);

    static void reqGachaPage(Then<> loaded); ///< loads the current gacha events
    static void reqGachaPageOnly();          ///< like `reqGachaPage()`, but in the background
    static void doGachaEventReward(int event_id);
};
