#pragma once

#include <string>

#include <pugixml.hpp>

/// Returns a theme that contains each hero's portrait as a bust, without the background: "figure/zeus" is made from the
/// portrait "hero/zeus".
std::string figuresOf(const pugi::xml_document& heroes);
