#pragma once

// The battles of a section: easy ones, then elite ones, and advanced ones in several modes.

constexpr int normal = 1, advanced = 2; ///< types of stages
constexpr int easy_battles = 10, battles_of_place = 20, modes = 4;
constexpr int most_stars = 3, ///< the most stars that a battle can bring
    stars_for_elite = 30,     ///< stars that elite battles need: all stars of the easy battles
    stars_for_advanced = 60;  ///< stars that advanced battles need: all stars of the easy and elite battles
