#pragma once

#include <pugixml.hpp>

/// What the heroes' skills are called, and what the battle's own tables say that they do.
namespace Skills {

/// Gives each skill of the battle's table the strength that it has in this game.
void strengthen(pugi::xml_node skills);

/// The tables name a hero's skills by their numbers; clients get all that they show.
void describe(pugi::xml_node heroes);

} // namespace Skills
