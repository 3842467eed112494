#pragma once

#include <nlohmann/json.hpp>
#include <string>

/// The game is sold in several stores and by two platforms; one program is all of these editions, by its settings.
namespace Editions {

/// What the client's settings say for "ostrel", "mirrin", "ios" or a store; nothing for the usual edition. A
/// std::runtime_error tells which words there are.
nlohmann::json settings(const std::string& word);

/// This provider's store writes prices in dollars and cents, the others in won.
bool sellsForDollars(const std::string& provider);

/// The streaming platform's VIPs are nobles.
std::string inOwnWords(std::string texts, const std::string& provider);

} // namespace Editions
