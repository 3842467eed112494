#pragma once

#include <string_view>

#include <pugixml.hpp>

/// The valid names of records and fields: those in the tables, in new games, in the protocol and in world/kept.xml.
namespace Names {

void learn(pugi::xml_node tree);

/// Throws if the name is unknown: a misspelt field would always be empty, or would be saved under the wrong name.
/// Accepts all names before the first `learn()`.
void expect(std::string_view name);

} // namespace Names
