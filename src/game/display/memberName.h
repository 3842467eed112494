#pragma once

#include <string>

/// A player's name as markup, below that of his guild if he has one.
std::string memberName(const std::string& guild, const std::string& name);
