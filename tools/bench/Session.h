#pragma once

#include <filesystem>
#include <functional>
#include <memory>
#include <string>

#include <sys/types.h>

class DeviceMain;
class Screen;

/// A client that is drawn in memory, and its local server.
class Session {
public:
    /// Starts the server and the client from the build folder, and waits until the title page is ready.
    explicit Session(const std::string& folder);
    ~Session();

    /// Runs the game loop and draws until the condition is true. Returns how late the slowest frame was: 0 is on
    /// time, 1 is one frame too late. Counts the CPU time of the client, without the draw calls, which a graphics card
    /// carries out for players.
    double runUntil(const std::function<bool()>& condition);

    double login(); ///< logs in; returns how late the slowest frame was, as `runUntil()` does

    Screen& screen() { return *screen_; }

private:
    void startServer(const std::string& folder);

    std::string settings_;
    std::filesystem::path storage_;
    pid_t server_ = 0;
    std::unique_ptr<DeviceMain> device_;
    std::unique_ptr<Screen> screen_;
};
