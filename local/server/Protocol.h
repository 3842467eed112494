#pragma once

#include <string>

#include "Turn.h"

/// The protocol that every game server supports, from world/protocol.xml, and the parameter `price`, which only this
/// server knows.
namespace Protocol {

/// The parameter with the price that the player has seen. The server refuses the purchase if the real price is higher.
constexpr const char* price = "price";

/// Returns a line for each parameter of the request that isn't in the protocol, and for each that is missing.
std::string breaches(const std::string& path, const Query& query);

bool promises(const std::string& path, const std::string& element); ///< whether the answer may contain the element

/// Removes everything from the answer that isn't in the protocol.
std::string promised(const std::string& path, const std::string& answer);

} // namespace Protocol
