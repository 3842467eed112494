#pragma once

#include <string>

#include <pugixml.hpp>

/// Makes figures from a theme of portraits: "figure/zeus" is the hero of "hero/zeus" as a bust, without the background.
std::string figuresOf(const pugi::xml_document& heroes);
