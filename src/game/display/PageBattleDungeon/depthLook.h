#pragma once

#include <string>

std::string depthLook(int floor); ///< the theme's drawing of how deep the dungeon is there
