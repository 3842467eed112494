#pragma once

// The battles of a section of the campaign: 10 normal ones, 10 elite ones, and advanced ones in four modes.

constexpr int normal = 1, advanced = 2; ///< types of battles; elite battles have the type `normal`, too
constexpr int normal_battles = 10, battles_of_section = 20, modes = 4;
constexpr int most_stars = 3, ///< the most stars that a battle can bring
    stars_for_elite = 30,     ///< stars that elite battles need: all stars of the normal battles
    stars_for_advanced = 60;  ///< stars that advanced battles need: all stars of the normal and elite battles
