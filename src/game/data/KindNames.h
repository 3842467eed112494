#pragma once

#include <string>

// The words for what tables tell by a name of their own; empty for an unknown one.
std::string heroTypeName(const std::string& hero_type);   ///< "Heaven"
std::string equipTypeName(const std::string& equip_type); ///< "Weapon"
