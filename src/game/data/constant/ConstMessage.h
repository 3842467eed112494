#pragma once

#include <map>
#include <string>
#include <vector>

/// Where the tutorial's arrow points while a screen is open. Steps that depend on the screen's own state have several
/// variants.
struct GuideStep {
    /// How the variant is chosen.
    enum Type { NoArrow, Fixed, TowerState, InventoryOrPopup, EquipPieces, EquipPage };

    std::string screen; ///< its class; "ALL" for any other than the town's own
    Type type;
    std::vector<int> x, y;  ///< the last variant may have a y for each group of languages
    std::vector<int> arrow; ///< frames of the arrow
    std::vector<std::string> messages;

    std::string message(std::size_t variant) const; ///< in the player's language
};

/// The texts of the codes with which the server refuses an action, and the tutorial's guide.
class ConstMessage {
public:
    /// The text of the code in the player's language; the code itself when it isn't known.
    static std::string getMessage(const std::string& code);

    static const std::vector<std::string>& codes();
    static std::string keyOf(const std::string& code);

    static const std::map<std::string, std::vector<GuideStep>> DATA; ///< by the tutorial's type
};
