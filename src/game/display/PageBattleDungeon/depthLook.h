#pragma once

#include <string>

std::string depthLook(int floor); ///< returns the name of the theme's picture for this floor
