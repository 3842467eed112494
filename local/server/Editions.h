#pragma once

#include <nlohmann/json.hpp>
#include <string>

/// The editions of the game for several stores and two platforms. They are one program with different settings.
namespace Editions {

/// Returns the client's settings for an edition: "ostrel", "mirrin", "ios" or the name of a store. If `word` is empty,
/// returns no settings, because the standard edition needs none. If `word` is unknown, throws a std::runtime_error that
/// lists all editions.
nlohmann::json settings(const std::string& word);

/// Whether the provider's store shows prices in US dollars instead of Korean won.
bool sellsForDollars(const std::string& provider);

/// Replaces "VIP" by "NOBLE" in the texts of the edition for the streaming platform, Ostrel.
std::string inOwnWords(std::string texts, const std::string& provider);

} // namespace Editions
