#pragma once

#include <map>
#include <string>

#include "War.h"

namespace conquest {

/// Tells a war in a few bytes: who asks again hears only what has changed since. A line each, of a letter, a number and
/// what is so now:
///
///     b0 145 13             a banner's points, and what it gains every five seconds
///     p9 1 0 25 17          a place: who holds it, who takes it, how far he is in percent, whom its tower strikes
///     c9 0 231 4            the last power at a place, the beat at which it was used, and who has used it
///     h17 80 9 10 231 5 0   a hero: his health in percent, the place, the next one on his road, the beat at which he
///                           set off or fell, his goal, and until when he is brave
///     s4 460 312            the beat from which on a player may use a power, and in the end his score
class News {
public:
    explicit News(int first_version) : version_(first_version) {}

    int version() const { return version_; }

    void hear(const War& war);
    std::string since(int version) const;

private:
    struct Line {
        std::string text;
        int version = 0;
    };

    void hear(const std::string& what, const std::string& text);

    std::map<std::string, Line> lines_;
    int version_;
};

} // namespace conquest
