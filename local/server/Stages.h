#pragma once

// The battles of a section: easy ones, then elite ones, and advanced ones in several modes.

constexpr int normal = 1, advanced = 2; ///< types of stages
constexpr int easy_battles = 10, battles_of_place = 20, modes = 4;
/// Elite battles need all stars of the easy ones, advanced battles also all stars of the elite ones.
constexpr int most_stars = 3, stars_for_elite = 30, stars_for_advanced = 60;
