#pragma once

/// Items that an action needs and the player lacks. The player pays for them in gold, at the price shown before.
struct PaidItems {
    int count = 0, price = 0;
};
