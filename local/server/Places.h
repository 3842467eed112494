#pragma once

#include "Record.h"

/// The sections of the campaign, generated from world/places.xml: their maps, and the battles that are fought there.
namespace Places {

/// Adds the sections that have no row of their own to the list, and the battles of all.
void add(const Records& rules, pugi::xml_node sections, pugi::xml_node stages);

} // namespace Places
