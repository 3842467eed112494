#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

#include <sys/types.h>

class DeviceMain;
class Screen;

/// A player's way into the game on a local server of its own, seen on a screen in memory.
class Session {
public:
    explicit Session(const std::string& folder); ///< where the programs were built; stands at the login then
    ~Session();

    /// The game's loop, with its drawing, until it is true. Answers by how many frames one came late at most.
    double runUntil(const std::function<bool()>& condition);

    double login(); ///< into the town; answers the same

    Screen& screen() { return *screen_; }

private:
    void startServer(const std::string& folder);

    std::string settings_;
    std::filesystem::path storage_;
    pid_t server_ = 0;
    std::unique_ptr<DeviceMain> device_;
    std::unique_ptr<Screen> screen_;
};
