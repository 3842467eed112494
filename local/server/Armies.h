#pragma once

#include <string>
#include <vector>

#include "World.h"
#include "conquest/War.h"

struct Rival;

/// An army is a text that describes the heroes whom a player brings into a conquest, by the id, attack and health of
/// each: "111 169 1315 411 172 1360" are two heroes.
namespace Armies {

std::string of(const World& world);
std::string of(const Rival& rival);
std::vector<conquest::Soldier> read(const std::string& army);

double might(const std::string& army); ///< returns the total strength of the army's heroes
double might(const Rival& rival);

} // namespace Armies
