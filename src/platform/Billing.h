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
        /// Called with a new purchase. After `loadInventory()`, called with all purchases that weren't credited yet.
        std::function<void(const std::vector<Purchase>& purchases)> purchased;
        std::function<void(const std::string& code, const std::string& message)> failed;
        /// Called with the price of each product.
        std::function<void(const std::map<std::string, std::string>& prices)> priced;
    };

    static Events events;

    /// `address` is the address of a store server, for devices that have no app store.
    static void start(const std::string& public_key, const std::string& address);

    static void purchase(const std::string& product);
    static void loadInventory();
    /// Tells the store that a purchase was credited. `bought` identifies the purchase: for some stores by its product,
    /// for others by its order number.
    static void consume(const std::string& bought);
    static void loadPrices(const std::vector<std::string>& products);
};
