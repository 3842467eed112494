#pragma once

#include <string_view>

#include "platform/Sprite.h"

/// Draws signs for the state of a figure in battle.
namespace Signs {

/// Draws the sign of an ailment: "slow", "burn", "shock", "poison" or "stun". `foot` is the point where the figure
/// stands, and `high` is its height. `beat` is the number of the animation frame.
void suffering(const Brush& brush, std::string_view what, Point foot, double high, int beat);

/// Draws a bar that is filled to `share`, from 0 to 1. `left` is the middle of the bar's left edge.
void bar(const Brush& brush, Point left, double width, double share, std::string_view look = "life");

} // namespace Signs
