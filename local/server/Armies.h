#pragma once

#include <string>
#include <vector>

#include "World.h"
#include "conquest/War.h"

struct Rival;

/// The heroes that a player brings into a conquest, as a text with the id, attack and health of each: "111 169 1315 411
/// 172 1360" are two heroes.
namespace Armies {

std::string of(const World& world);
std::string of(const Rival& rival);
std::vector<conquest::Soldier> read(const std::string& army);

double might(const std::string& army); ///< returns the total strength of all heroes in the text
double might(const Rival& rival);

} // namespace Armies
