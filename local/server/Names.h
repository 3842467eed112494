#pragma once

#include <string_view>

#include <pugixml.hpp>

/// How records and their fields are called: as in the tables, the beginnings of games, the protocol and world/kept.xml.
namespace Names {

void learn(pugi::xml_node tree);

/// Stops at a misspelt name, which would read as nothing and be kept. Before anything is learnt, all names are right.
void expect(std::string_view name);

} // namespace Names
