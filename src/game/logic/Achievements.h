#pragma once

/// The platform's achievements for the player's level: one for every five levels.
class Achievements {
public:
    static bool exist();  ///< whether the player's platform has any
    static void unlock(); ///< unlocks all that the player's level has reached
    static void show();   ///< signs in, unlocks, and opens the platform's list
};
