#pragma once

#include <map>
#include <string>

#include "rules/Battle.h"

namespace defence {

/// Plays the sounds of towers and of lost lives. Repeats a sound only after some time, because many towers would be too
/// loud.
class Voices {
public:
    void clear() { last_.clear(); }
    void frame(const Battle& battle);

private:
    void say(const std::string& sound, int frame, int rests);

    std::map<std::string, int> last_; ///< the frame at which each sound was last played
    int lives_ = 0;
};

} // namespace defence
