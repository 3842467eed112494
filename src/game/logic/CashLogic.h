#pragma once

#include "lib/Then.h"

/// The premium packs, which bring gold every day.
class CashLogic {
public:
    enum Tab { CurrencyPacks, Premium1, Premium2 };

    static constexpr int treasurer = 278; ///< id of the hero who announces gold that the player has received

    static void reqPremium(Then<> loaded); ///< loads the remaining days of each premium pack
    static void reqPremiumOnly();          ///< like `reqPremium()`, but in the background

    static void doPremium(Tab pack, Then<> taken); ///< claims today's gold of a premium pack
};
