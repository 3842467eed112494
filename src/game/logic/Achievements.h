#pragma once

/// The platform's achievements for the player's level, one for each fifth.
class Achievements {
public:
    static bool exist();  ///< on this device
    static void unlock(); ///< all that the level has reached
    static void show();   ///< signs in, unlocks, and opens the platform's list
};
