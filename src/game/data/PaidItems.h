#pragma once

/// Items that an action takes and the player lacks. He pays them in gold, at the price that he has seen.
struct PaidItems {
    int count = 0, price = 0;
};
