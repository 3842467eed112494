#pragma once

#include <functional>

/// Loads the game's modules at login, and sets up the sounds that one of them brings.
class SwfControl {
public:
    static void init(std::function<void()> callback); ///< called when all modules are in
};
