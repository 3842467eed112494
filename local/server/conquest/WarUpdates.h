#pragma once

#include <map>
#include <string>

#include "War.h"

namespace conquest {

/// Describes the state of a war in a few bytes. A client that asks again gets only the lines that have changed. A line
/// contains a letter, a number and the current values; -1 means nobody:
///
///     b0 145 13               a team: its points, and its gain every five seconds
///     p9 1 0 25 17            a place: the team that holds it, the team that is taking it, the progress in
///                             percent, and the hero that its tower strikes
///     c9 0 231 4              the last power used at a place, the tick of its use, and the player
///     h17 80 9 10 231 5 0 0   a hero: health in percent, place, next place on the road, the tick of setting off or
///                             falling, goal, and the ticks until which courage and protection from lightning last
///     s4 460 312 3 2          a player: the tick from which a power can be used; after the war also the score, the
///                             places taken and the enemies felled
class WarUpdates {
public:
    explicit WarUpdates(int first_version) : version_(first_version) {}

    int version() const { return version_; }

    void compare(const War& war);         ///< begins a new version with the lines that differ from the last one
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
