#pragma once

#include <string_view>

#include <pugixml.hpp>

/// The valid names of records and fields: all names in the tables, in the protocol, in world/kept.xml, and in the files
/// with which new games begin.
namespace Names {

void learn(pugi::xml_node tree);

/// Throws if the name is unknown: a misspelt field would always be empty, or would be saved under the wrong name.
/// Accepts all names before the first `learn()`.
void expect(std::string_view name);

} // namespace Names
