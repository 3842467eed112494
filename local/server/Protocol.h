#pragma once

#include <string>

#include "Turn.h"

/// What a game server promises, as world/protocol.xml has it, and what goes beyond it.
namespace Protocol {

/// What the player has seen that he pays. This server takes no more; others know nothing of it.
constexpr const char* price = "price";

/// What a request asks that no server has promised to understand, and what it lacks, a line each.
std::string breaches(const std::string& path, const Query& query);

bool promises(const std::string& path, const std::string& element); ///< whether the answer may hold it

/// The answer without all that isn't promised.
std::string promised(const std::string& path, const std::string& answer);

} // namespace Protocol
