#pragma once

#include <string>

// Return the translated name of a type that the tables use. Return an empty text if the type is unknown.
std::string heroTypeName(const std::string& hero_type);   ///< such as "Heaven"
std::string equipTypeName(const std::string& equip_type); ///< such as "Weapon"
