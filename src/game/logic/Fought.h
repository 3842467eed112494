#pragma once

#include <optional>

#include "game/data/Belongings.h"
#include "lib/Then.h"

class Element;
struct BattleResult;

/// Called after a battle whose result the server has calculated, such as an arena battle. The answer contains the
/// replay.
using Fought = Then<const BattleResult&, const Element& /* answer */>;

/// Tells the player about a battle that can't be replayed because its answer was lost: the result, if it is known, and
/// what the battle has brought.
void tellFoughtUnseen(const Belongings& owned_before, std::optional<bool> was_won = {});
