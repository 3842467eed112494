#pragma once

#include <string>
#include <vector>

namespace defence {

/// The list of enemies of a battle, with their arrival times and routes.
struct Script {
    struct Arrival {
        int frame, enemy, route;
        int wave; ///< number of the wave, from 1
    };

    double strength = 1;           ///< multiplies the enemies' hit points
    double toll = 1;               ///< multiplies the lives that an enemy costs when it gets through
    std::vector<Arrival> arrivals; ///< one for each enemy, in the order of their frames
    int waves = 0;

    /// Reads a text such as "4.5,1|24,1,1,3,61+41,1,2,3,34": `strength` and `toll`, then entries. An entry contains the
    /// first frame, the enemy, its route, the number of further enemies of this kind, and the frames between them.
    explicit Script(const std::string& text);
};

} // namespace defence
