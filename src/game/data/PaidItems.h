#pragma once

/// Missing items that the player buys together with an action. `price` is the total in gold that the player has agreed
/// to pay.
struct PaidItems {
    int count = 0, price = 0;
};
