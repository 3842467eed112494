#pragma once

#include "lib/Then.h"

class Element;
struct BattleResult;

/// What follows a battle that the server has decided. The answer tells how it went.
using Fought = Then<const BattleResult&, const Element& /* answer */>;
