#pragma once

#include <string>

std::string depthLook(int floor); ///< returns the name of the floor's picture in the theme
