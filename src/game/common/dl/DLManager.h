#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/common/dl/DLItem.h"

/// Keeps the downloadable files as new as the server's list says, and loads modules from them.
class DLManager {
public:
    using Progress = std::function<void(const std::string& name, int number, int count, double received, double total)>;

    static void dl(Progress progress, std::function<void()> complete);
    static void loadSwf(const std::string& url, std::function<void()> complete);
    static std::shared_ptr<DLItem> getItem(const std::string& url); ///< null when the list has none

    /// Says that the server can't be reached, or that the game is too old for it, and ends the game.
    static void fail(const std::string& reason);
};
