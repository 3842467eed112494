#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "Traveller.h"

using Battles = std::vector<Traveller::Battle>;

constexpr std::size_t told_days[] = {1, 7, 30, 60};

/// What somebody has at the end of a day.
struct Standing {
    static constexpr int fields = 9; ///< the day, level, place, silver, gold, medals, hourglasses, potions, books
    std::array<double, fields> has{};
    char wish[64] = "";

    Standing() = default;
    explicit Standing(const Traveller& player);
};

/// Two months of somebody's life in the game.
struct Life {
    Battles battles, on_the_way; ///< all, and those until he holds the last place
    bool is_through = false;     ///< he does
    std::array<Standing, std::size(told_days)> standings;
};

/// All lives of the same player: one depends much on luck.
struct Lives {
    std::string name;
    Traveller::Habits habits;
    int last_place; ///< beyond it we leave him
    std::vector<Life> lived;
};

/// The victory with which somebody holds a place. The elite battles may wait.
Battles::const_iterator victoryAt(int place, const Battles& battles);

/// Each lives four lives, and twice as many as long as they don't tell enough, up to sixteen.
void live(std::vector<Lives>& all, const std::function<bool(const Lives&)>& tellEnough);
