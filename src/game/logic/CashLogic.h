#pragma once

/// The premium packs, which bring something each day.
class CashLogic {
public:
    enum Tab { CurrencyPacks, Premium1, Premium2 };

    static constexpr int treasurer = 278; ///< the hero who tells what was gained

    /// Fetches what is left of the packs, and opens their popup.
    static void reqPremium(Tab tab = Premium1);
    static void reqPremiumOnly(); ///< what is left of them, unnoticed by the player

    static void doPremium(Tab pack); ///< takes what a premium pack brings today
};
