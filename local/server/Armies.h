#pragma once

#include <string>
#include <vector>

#include "World.h"
#include "conquest/War.h"

struct Rival;

/// Whom somebody brings into a conquest: "111 169 1315 411 172 1360", numbers of heroes with their attack and health.
namespace Armies {

std::string of(const World& world);
std::string of(const Rival& rival);
std::vector<conquest::Soldier> read(const std::string& army);

double might(const std::string& army);
double might(const Rival& rival);

} // namespace Armies
