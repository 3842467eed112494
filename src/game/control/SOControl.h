#pragma once

#include <map>
#include <optional>
#include <string>

/// The client's own keys in the settings store: identity, downloads, first runs.
class SOControl {
public:
    using Versions = std::map<std::string, std::string>; ///< by download path

    static std::string getUid1(); ///< the stored random device id, made when it is first needed

    static Versions getDLSaveData();
    static void saveDLSaveData(const Versions& versions);

    static bool isFirstRun(); ///< the same answer for the whole run
    static bool isFirstGuest();
    static void setFirstGuest();

    // The player's own, on the server that he has chosen

    /// What he had before a purchase of which he has not been told yet.
    static std::optional<int> getCashBeforePurchase();
    static void setCashBeforePurchase(std::optional<int> cash);

    /// Of the purchase that was last to be credited. It stays known when it has been told: the store may report it
    /// again.
    struct Receipt {
        std::string data, signature;
    };
    static Receipt getLastReceipt();
    static void setLastReceipt(const Receipt& receipt);

    /// What the player may still turn up after his last battle, as the server has told it.
    static std::string getCardsLeft();
    static void setCardsLeft(const std::string& cards);

    static void reset(); ///< as at the start of a run
};
