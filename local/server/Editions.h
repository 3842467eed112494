#pragma once

#include <nlohmann/json.hpp>
#include <string>

/// The editions of the game for several stores and two platforms. They are one program with different settings.
namespace Editions {

/// Returns the client's settings for "ostrel", "mirrin", "ios" or a store; none for the standard edition. For an
/// unknown word, throws a std::runtime_error that lists the known ones.
nlohmann::json settings(const std::string& word);

/// Whether the provider's store shows prices in dollars, not in won.
bool sellsForDollars(const std::string& provider);

/// Replaces "VIP" by "NOBLE" for the streaming platform.
std::string inOwnWords(std::string texts, const std::string& provider);

} // namespace Editions
