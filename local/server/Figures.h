#pragma once

#include <string>

#include <pugixml.hpp>

/// Returns a theme with a figure for each hero's portrait. "figure/zeus" shows the hero of "hero/zeus" as a bust,
/// without the background.
std::string figuresOf(const pugi::xml_document& heroes);
