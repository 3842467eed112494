#pragma once

#include <nlohmann/json.hpp>
#include <string>

/// The editions of the game, such as the one for iOS. They are the same program with different settings.
namespace Editions {

/// Returns the client's settings for an edition, such as "ios". The standard edition, "", needs no settings. Throws a
/// std::runtime_error that lists all editions if `word` is unknown.
nlohmann::json settings(const std::string& word);

/// Whether the provider's store shows prices in US dollars instead of Korean won.
bool sellsForDollars(const std::string& provider);

/// Whether the provider's edition has conquests: only the one for the streaming platform, Ostrel, has them.
bool hasConquests(const std::string& provider);

/// Replaces "VIP" by "NOBLE" in the texts of the edition for the streaming platform, Ostrel.
std::string inOwnWords(std::string texts, const std::string& provider);

} // namespace Editions
