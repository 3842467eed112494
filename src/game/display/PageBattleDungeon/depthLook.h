#pragma once

#include <string>

/// Returns the name of a dungeon floor's picture, which is also the name of the ground of its battle: "depth-3" for
/// floor 25.
std::string depthLook(int floor);
