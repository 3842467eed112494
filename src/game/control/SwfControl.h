#pragma once

#include <functional>

/// Loads the game's modules at login, and registers the sounds of the sound module.
class SwfControl {
public:
    static void init(std::function<void()> callback); ///< `callback` is called after all modules are loaded
};
