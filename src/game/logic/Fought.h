#pragma once

#include <optional>

#include "game/data/Belongings.h"
#include "lib/Then.h"

class Element;
struct BattleResult;

/// What follows a battle that the server has decided. The answer tells how it went.
using Fought = Then<const BattleResult&, const Element& /* answer */>;

/// Its answer is lost: nobody can see it any more. The player reads how it ended, if that is known, and what it has
/// brought.
void tellFoughtUnseen(const Belongings& had, std::optional<bool> was_won = {});
