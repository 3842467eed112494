#pragma once

#include "lib/Then.h"

/// The premium packs, which bring something each day.
class CashLogic {
public:
    enum Tab { CurrencyPacks, Premium1, Premium2 };

    static constexpr int treasurer = 278; ///< the hero who tells what was gained

    static void reqPremium(Then<> loaded); ///< what is left of the packs
    static void reqPremiumOnly();          ///< what is left of them, unnoticed by the player

    static void doPremium(Tab pack, Then<> taken); ///< takes what a premium pack brings today
};
