#pragma once

#include <pugixml.hpp>

/// The descriptions of the campaign's monsters. They are generated from the table of the battle's engine.
namespace Monsters {

void describe(pugi::xml_node monsters); ///< fills the field `detail` that clients show

} // namespace Monsters
