#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

/// The device's store. A purchase leads to `purchased` or `failed`. Without a store, the other calls have no effect.
class Billing {
public:
    struct Purchase {
        std::string record, signature; ///< unchanged from the store; the server that credits the purchase checks them
    };

    struct Events {
        /// Called with a new purchase, or with earlier ones that aren't consumed yet.
        std::function<void(const std::vector<Purchase>& purchases)> purchased;
        std::function<void(const std::string& code, const std::string& message)> failed;
        /// Called with the price of each product.
        std::function<void(const std::map<std::string, std::string>& prices)> priced;
    };

    static Events events;

    /// `address` is the address of a store server. It replaces the device's own store, which a desktop doesn't have.
    static void start(const std::string& public_key, const std::string& address);

    static void purchase(const std::string& product);
    static void loadInventory();
    static void consume(const std::string& bought); ///< `bought`: a product, or the number of a purchase
    static void loadPrices(const std::vector<std::string>& products);
};
