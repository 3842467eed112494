#pragma once

// The battles of a place: easy ones, elite ones after them, and advanced ones in several modes.

constexpr int normal = 1, advanced = 2; ///< types of stages
constexpr int easy_battles = 10, battles_of_place = 20, modes = 4;
constexpr int most_stars = 3, stars_for_elite = 30,
              stars_for_advanced = 60; ///< elite battles want all of the easy ones
