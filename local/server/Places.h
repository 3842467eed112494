#pragma once

#include "Record.h"

/// The places of the campaign, made by the rules of world/places.xml: their maps, and the battles that are fought
/// there.
namespace Places {

/// Adds the places to the list of sections, behind those that have a row of their own, and the battles of all.
void add(const Records& rules, pugi::xml_node sections, pugi::xml_node stages);

} // namespace Places
