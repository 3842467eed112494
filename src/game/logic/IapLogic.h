#pragma once

#include <map>
#include <memory>
#include <vector>

#include "game/data/model/PlayerModels.h"
#include "lib/Then.h"
#include "lib/Updater.h"
#include "lib/Xml.h"

/// Purchases with real money. The store takes the payment, and the game server credits the purchase. Then the client
/// tells the store that the purchase is complete. An interrupted purchase is credited at the next login.
class IapLogic {
public:
    using Product = std::shared_ptr<Iap>;

    static constexpr int currency_pack = 1, gift_pack = 4; ///< values of `Iap::type`

    /// The products: `iap_map` by the game's key, `iap_code_map` by the store's code.
    static std::map<std::string, Product> iap_map, iap_code_map;
    static std::vector<Product> iap_cash_list; ///< products in the shop's list

    static Updater premium_bought; ///< called after a premium pack was bought

    static void setIapXml(const Element& answer);
    static void askPrices();                                     ///< reloads the store's prices
    static std::string priceOf(const Iap& product);              ///< returns the price as text, from the store if known
    static void checkConsume();                                  ///< credits purchases that were interrupted
    static void buy(const Product& product, Then<> agreed = {}); ///< asks for confirmation if the store doesn't
    static void purchase(const Product& product);
};
