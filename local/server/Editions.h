#pragma once

#include <nlohmann/json.hpp>
#include <string>

/// The editions of the game for several stores and two platforms. They are one program with different settings.
namespace Editions {

/// Returns the client's settings for an edition: "ostrel", "mirrin", "ios" or the name of a store. Without a word,
/// returns no settings, for the standard edition. Throws a std::runtime_error that lists all editions if the word is
/// unknown.
nlohmann::json settings(const std::string& word);

/// Whether the provider's store shows prices in US dollars instead of Korean won.
bool sellsForDollars(const std::string& provider);

/// Replaces "VIP" by "NOBLE" for the streaming platform.
std::string inOwnWords(std::string texts, const std::string& provider);

} // namespace Editions
