#pragma once

#include <functional>
#include <memory>
#include <string>

#include "game/common/dl/DLItem.h"

/// Downloads the files on the server's list that are new or have a new version, and loads modules.
class DLManager {
public:
    using Progress = std::function<void(const std::string& name, int number, int count, double received, double total)>;

    static void dl(Progress progress, std::function<void()> complete);
    static void loadSwf(const std::string& url, std::function<void()> complete);
    /// Returns null if the server's list doesn't contain the file.
    static std::shared_ptr<DLItem> getItem(const std::string& url);

    /// Tells the player that the server can't be reached, or that a new version of the game is needed. Then quits.
    static void fail(const std::string& reason);
};
