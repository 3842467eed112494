#pragma once

#include <string>

/// Returns a player's name as markup, below the name of their guild if they have one.
std::string memberName(const std::string& guild, const std::string& name);
