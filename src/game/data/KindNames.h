#pragma once

#include <string>

// Return the translated name of a kind in the tables; empty if the kind is unknown.
std::string heroTypeName(const std::string& hero_type);   ///< such as "Heaven"
std::string equipTypeName(const std::string& equip_type); ///< such as "Weapon"
