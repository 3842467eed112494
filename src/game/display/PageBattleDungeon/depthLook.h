#pragma once

#include <string>

std::string depthLook(int floor); ///< returns the name of a dungeon floor's picture: "depth-3" for floor 25
