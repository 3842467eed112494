#pragma once

#include <string>
#include <vector>

/// The texts of the codes with which the server refuses an action.
class ConstMessage {
public:
    /// The text of the code in the player's language; the code itself when it isn't known.
    static std::string getMessage(const std::string& code);

    static const std::vector<std::string>& codes();
    static std::string keyOf(const std::string& code);
};
