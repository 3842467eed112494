#pragma once

#include <pugixml.hpp>

/// The names and descriptions of the heroes' skills. The descriptions are generated from the tables of the battles.
namespace Skills {

/// Copies the strength of each skill from world/skills.xml to the defence engine's table.
void strengthen(pugi::xml_node skills);

/// Replaces the numbers of the heroes' skills by the names, pictures and descriptions that clients show.
void describe(pugi::xml_node heroes);

} // namespace Skills
