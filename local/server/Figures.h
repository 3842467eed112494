#pragma once

#include <string>

#include <pugixml.hpp>

/// A theme with the figures of the heroes that a theme draws: "figure/zeus" is who stands in "hero/zeus", as a bust
/// without the scene behind it.
std::string figuresOf(const pugi::xml_document& heroes);
