#pragma once

#include <string>
#include <vector>

namespace defence {

/// Who comes when, and by which route.
struct Script {
    struct Arrival {
        int frame, enemy, route;
        int wave; ///< from 1
    };

    double strength = 1;           ///< multiplies the enemies' hit points
    double toll = 1;               ///< multiplies the lives that a leaving enemy costs
    std::vector<Arrival> arrivals; ///< one for each enemy, in the order of their frames
    int waves = 0;

    /// Reads "4.5,1|24,1,1,3,61+41,1,2,3,34": the two factors, then entries of a first frame, an enemy, its route, how
    /// many more follow, and how many frames apart.
    explicit Script(const std::string& text);
};

} // namespace defence
