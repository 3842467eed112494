#pragma once

#include <map>
#include <string>

#include "War.h"

namespace conquest {

/// Describes the state of a war in a few bytes. After the first answer, a client gets only the lines that have changed
/// since. A line contains a letter, a number and the current values. -1 means nobody. Times are in half seconds since
/// the war began (ticks):
///
///     b0 145 13               team 0: its points, and the points that it gains every five seconds
///     p9 1 0 25 17            place 9: the team that holds it, the team that is capturing it, the progress in
///                             percent, and the hero at whom its tower shoots
///     c9 0 231 4              place 9: the last power used there (0 is lightning), when, and by which player
///     h17 80 9 10 231 5 0 0 0 hero 17: health in percent, place, next place on the road, when the hero set off or
///                             fell, goal, when its courage ends, when its protection from lightning ends, and until
///                             when it obeys only the player
///     s4 460 312 3 2          player 4: when the next power can be used; after the war also the score, and the
///                             numbers of captured places and defeated enemies
class WarUpdates {
public:
    explicit WarUpdates(int first_version) : version_(first_version) {}

    int version() const { return version_; }

    void compare(const War& war);         ///< updates all lines; the changed ones get a new version number
    std::string since(int version) const; ///< returns the lines that have changed after this version

private:
    struct Line {
        std::string text;
        int version = 0;
    };

    void set(const std::string& what, const std::string& text);

    std::map<std::string, Line> lines_;
    int version_;
};

} // namespace conquest
