#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "Traveller.h"

using Battles = std::vector<Traveller::Battle>;

constexpr std::size_t told_days[] = {1, 7, 30, 60};

/// What a player owns at the end of a day, and what they want to improve next.
struct DaySummary {
    /// Number of values in `has`: the day, level, section, silver, gold, medals, hourglasses, potions, books.
    static constexpr int fields = 9;
    std::array<double, fields> has{};
    char wish[64] = "";

    DaySummary() = default;
    explicit DaySummary(const Traveller& player);
};

/// One simulated run of a player, up to 60 days. The goal is to complete a certain section of the campaign.
struct Run {
    Battles battles, on_the_way; ///< `on_the_way`: the battles until the goal is reached
    bool is_through = false;     ///< whether the player has reached the goal
    std::array<DaySummary, std::size(told_days)> standings;
};

/// All simulated runs of one player. The result of a single run depends too much on luck.
struct Runs {
    std::string name;
    Traveller::Habits habits;
    int last_section; ///< the goal of each run: to complete this section of the campaign
    std::vector<Run> finished;
};

/// Finds the battle that completed a section of the campaign: the first victory in the last of its ten normal battles.
/// Returns `battles.end()` if the player hasn't completed the section.
Battles::const_iterator victoryAt(int section, const Battles& battles);

/// Simulates four runs of each player. While `areEnough` returns false for a player, doubles the number of their
/// runs, up to sixteen.
void simulate(std::vector<Runs>& all, const std::function<bool(const Runs&)>& areEnough);
