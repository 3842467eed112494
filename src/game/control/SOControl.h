#pragma once

#include <map>
#include <optional>
#include <string>

/// Values that the client keeps on the device, such as its id, the downloaded files and unfinished purchases.
class SOControl {
public:
    using Versions = std::map<std::string, std::string>; ///< version of each downloaded file, by path

    static std::string getUid1(); ///< a random device id, created when first needed

    static Versions getDLSaveData();
    static void saveDLSaveData(const Versions& versions);

    static bool isFirstRun(); ///< true only for the first call on this device
    static bool isFirstGuest();
    static void setFirstGuest();

    // Stored separately for each player on each server

    /// How much gold (called `cash` in the code) the player had before the last purchase. Empty after the purchase was
    /// announced to the player.
    static std::optional<int> getCashBeforePurchase();
    static void setCashBeforePurchase(std::optional<int> cash);

    /// The receipt of the last purchase that was sent to the game server. It is kept after the purchase is credited,
    /// because the store may report the purchase again.
    struct Receipt {
        std::string data, signature;
    };
    static Receipt getLastReceipt();
    static void setLastReceipt(const Receipt& receipt);

    /// The reward cards of the last battle that the player hasn't turned over yet, as XML.
    static std::string getCardsLeft();
    static void setCardsLeft(const std::string& cards);
};
