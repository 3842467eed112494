/*
 * Looks up race advantages in a closed ring, and measures the distance between places on a grid
 * with two rows.
 */
#include "Odds.h"

#include <algorithm>
#include <cstdlib>

bool Odds::beats(const std::string& race, const std::string& other)
{
    // Each entry beats the next one.
    static const std::string ring[] = {"Heaven", "Dark", "Mortal", "Nature", "Heaven"};
    const auto known =
        std::adjacent_find(std::begin(ring), std::end(ring),
                           [&](const std::string& a, const std::string& b) { return a == race && b == other; });
    return known != std::end(ring);
}

bool Odds::areNeighbours(int place, int other)
{
    constexpr int in_row = 4;
    const int columns = std::abs((place - 1) % in_row - (other - 1) % in_row),
              rows = std::abs((place - 1) / in_row - (other - 1) / in_row);
    // Places 1 and 5 give 0 + 1, so they are neighbours; 4 and 5 give 3 + 1. A place isn't its own
    // neighbour.
    return columns + rows == 1;
}
