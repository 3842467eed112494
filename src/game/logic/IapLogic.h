#pragma once

#include <map>
#include <memory>
#include <vector>

#include "game/data/model/PlayerModels.h"
#include "lib/Xml.h"

/// What real money buys. The store takes the money, the game server credits the purchase, and only then the store
/// forgets it: one that was interrupted is credited at the next login.
class IapLogic {
public:
    using Product = std::shared_ptr<Iap>;

    static std::map<std::string, Product> iap_map, iap_code_map; ///< by the game's keys, by the store's codes
    static std::vector<Product> iap_cash_list;                   ///< the shop's list of currency packs

    static void setIapXml(const Element& answer);
    static void checkConsume(); ///< asks the store for purchases that were paid and not credited
    static void purchase(const Product& product);
};
