#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

/// The device's store. What it does comes back through `events`, always: a device without a store says so.
class Billing {
public:
    struct Purchase {
        std::string record, signature; ///< as the store wrote them; whoever credits the purchase checks them
    };

    struct Events {
        std::function<void(const std::vector<Purchase>& purchases)>
            purchased; ///< just now, or earlier and not consumed
        std::function<void(const std::string& code, const std::string& message)> failed;
        std::function<void(const std::map<std::string, std::string>& prices)> priced; ///< by product
    };

    static Events events;

    /// `address` is that of a store beside the device's own, which a desktop lacks.
    static void start(const std::string& public_key, const std::string& address);

    static void purchase(const std::string& product);
    static void loadInventory();
    static void consume(const std::string& bought); ///< by its product, or by the number that the store gave it
    static void loadPrices(const std::vector<std::string>& products);
};
