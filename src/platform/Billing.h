#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

/// The device's store, where players pay with real money. `purchase()` leads to a call of `purchased` or `failed`. If
/// there is no store, purchases fail, and all other functions do nothing.
class Billing {
public:
    struct Purchase {
        /// The record of the purchase as the store sent it, and the store's signature. The server checks both before it
        /// credits the purchase.
        std::string record, signature;
    };

    struct Events {
        /// Called with a new purchase, or with earlier purchases that aren't consumed yet.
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
    static void consume(const std::string& bought); ///< `bought` is a product, or the number of a purchase
    static void loadPrices(const std::vector<std::string>& products);
};
