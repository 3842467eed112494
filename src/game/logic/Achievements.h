#pragma once

/// The platform's achievements for the player's level: one for every five levels.
class Achievements {
public:
    static bool exist();  ///< whether the player's platform has achievements
    static void unlock(); ///< unlocks the achievements up to the player's level
    static void show();   ///< signs in, unlocks, and opens the platform's list
};
