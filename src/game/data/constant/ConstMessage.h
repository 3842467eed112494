#pragma once

#include <map>
#include <string>
#include <vector>

/// What the tutorial's arrow points at on a screen.
struct GuideStep {
    /// Which way the arrow points: degrees, clockwise from down.
    enum Towards { Down = 0, Left = 90, Up = 180, UpRight = 225, Right = 270 };

    struct Hint {
        std::string part; ///< of the screen, however deep
        Towards towards;
        std::string message;

        std::string text() const; ///< in the player's language
    };

    /// What tells how many of the hints the player has followed.
    enum State {
        Nothing,
        PlacingTower,
        ChoosingEchoes,
        ChoosingShards,
        ChoosingWeapon,
        UpgradingTower,
        ProtectingWeapon
    };

    std::string screen; ///< its class
    std::vector<Hint> hints;
    State state = Nothing;
};

/// The texts of the codes with which the server refuses an action, and the tutorial's guide.
class ConstMessage {
public:
    /// The text of the code in the player's language; the code itself when it isn't known.
    static std::string getMessage(const std::string& code);

    static const std::vector<std::string>& codes();
    static std::string keyOf(const std::string& code);

    static const std::map<std::string, std::vector<GuideStep>> DATA; ///< by the tutorial's type
    static const GuideStep WAY_BACK; ///< for the pages on which a lesson has nothing to do
};
