#pragma once

#include <string>

std::string depthLook(int floor); ///< the theme's picture of the dungeon at this floor
