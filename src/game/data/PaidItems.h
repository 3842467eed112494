#pragma once

/// Items that an action needs and the player lacks. The player buys them together with the action. `price` is the total
/// in gold that the player has agreed to pay.
struct PaidItems {
    int count = 0, price = 0;
};
