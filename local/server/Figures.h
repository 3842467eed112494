#pragma once

#include <string>

#include <pugixml.hpp>

/// Returns a drawing of each hero's bust, as XML. For example, "figure/zeus" is the portrait "hero/zeus" without its
/// background.
std::string figuresOf(const pugi::xml_document& heroes);
