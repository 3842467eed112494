#pragma once

#include <string_view>

#include "platform/Sprite.h"

/// What is seen of a figure in battle beside itself, whoever fights.
namespace Signs {

/// What it suffers: "slow", "burn", "shock", "poison", "stun". `high` is the figure, which stands at `foot`. The signs
/// flicker when `beat` changes.
void suffering(const Brush& brush, std::string_view what, Point foot, double high, int beat);

/// A bar, with `left` at its left end's middle, that is filled as far as `share` says.
void bar(const Brush& brush, Point left, double width, double share, std::string_view look = "life");

} // namespace Signs
