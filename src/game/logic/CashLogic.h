#pragma once

/// The premium packs, which bring something each day.
class CashLogic {
public:
    enum Tab { CurrencyPacks, Premium1, Premium2 };

    /// Fetches what is left of the packs, and opens their popup.
    static void reqPremium(Tab tab = Premium1);
    static void reqPremiumOnly();
};
