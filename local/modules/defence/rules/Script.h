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

    /// Reads a text such as "4.5,1|24,7,2,3,61+41,7,1,3,34". It begins with `strength` and `toll`. After the bar, "+"
    /// separates the entries. The entry "24,7,2,3,61" means: in frame 24, an enemy of kind 7 arrives on route 2. Three
    /// more enemies of this kind follow, one every 61 frames.
    explicit Script(const std::string& text);
};

} // namespace defence
