/*
 * Gives ten successive floors one picture: floor 10 still has "depth-1", floor 11 "depth-2", and
 * all from 91 on "depth-10".
 */
#include "game/display/PageBattleDungeon/depthLook.h"

#include <algorithm>

std::string depthLook(int floor)
{
    constexpr int floors_of_depth = 10, depths = 10;
    return "depth-" + std::to_string(std::clamp((floor - 1) / floors_of_depth + 1, 1, depths));
}
