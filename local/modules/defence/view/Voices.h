#pragma once

#include <map>
#include <string>

#include "rules/Battle.h"

namespace defence {

/// What is heard of a battle beside its skills. A crowd of towers is no louder than a few.
class Voices {
public:
    void clear() { last_.clear(); }
    void frame(const Battle& battle);

private:
    void say(const std::string& sound, int frame, int rests);

    std::map<std::string, int> last_; ///< when each sound was heard
    int lives_ = 0;
};

} // namespace defence
