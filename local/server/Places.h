#pragma once

#include "Record.h"

/// The sections of the campaign, generated from world/places.xml: their maps, and the battles that are fought there.
namespace Places {

/// Adds the sections that are missing in `sections`, and adds the battles of all sections to `stages`.
void add(const Records& rules, pugi::xml_node sections, pugi::xml_node stages);

} // namespace Places
