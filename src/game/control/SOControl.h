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

    /// What the player had before a purchase of which he has not been told yet.
    static std::optional<int> getCashBeforePurchase(int player_id);
    static void setCashBeforePurchase(int player_id, std::optional<int> cash);

    /// Of the purchase that was last to be credited. It stays known when it has been told: the store may report it
    /// again.
    struct Receipt {
        std::string data, signature;
    };
    static Receipt getLastReceipt(int player_id);
    static void setLastReceipt(int player_id, const Receipt& receipt);

    /// What the player may still turn up after his last battle, as the server has told it.
    static std::string getCardsLeft(int player_id);
    static void setCardsLeft(int player_id, const std::string& cards);

    static void reset(); ///< as at the start of a run
};
