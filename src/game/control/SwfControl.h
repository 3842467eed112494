#pragma once

#include <functional>

/// Loads the game's modules at login, and registers the sounds that one of them contains.
class SwfControl {
public:
    static void init(std::function<void()> callback); ///< `callback` is called after all modules are loaded
};
