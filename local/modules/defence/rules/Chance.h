#pragma once

#include <random>

namespace defence {

/// The random numbers of a battle. The same seed gives the same numbers on every machine.
class Chance {
public:
    explicit Chance(unsigned seed) : random_(seed + 1) {}

    bool happens(double likely) { return random_() % 1000 < likely * 1000; }

private:
    std::minstd_rand random_;
};

} // namespace defence
