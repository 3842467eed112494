#pragma once

#include <map>
#include <memory>
#include <vector>

#include "game/data/model/PlayerModels.h"
#include "lib/Then.h"
#include "lib/Updater.h"
#include "lib/Xml.h"

/// What real money buys. The store takes the money, the game server credits the purchase, and only then the store
/// forgets it: one that was interrupted is credited at the next login.
class IapLogic {
public:
    using Product = std::shared_ptr<Iap>;

    static constexpr int currency_pack = 1, gift_pack = 4; ///< types

    static std::map<std::string, Product> iap_map, iap_code_map; ///< by the game's keys, by the store's codes
    static std::vector<Product> iap_cash_list;                   ///< the shop's list of currency packs

    static Updater premium_bought; ///< a premium pack runs from now on

    static void setIapXml(const Element& answer);
    static void askPrices();                        ///< they may have changed since the login
    static std::string priceOf(const Iap& product); ///< as the store writes it, if it has said so
    static void checkConsume();                     ///< asks the store for purchases that were paid and not credited
    static void buy(const Product& product, Then<> agreed = {}); ///< asks about the price first
    static void purchase(const Product& product);
};
