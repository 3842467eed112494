#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "game/data/Gains.h"
#include "game/main/sub/GooglePlay.h"
#include "platform/Stage.h"

/// Makes a row of a table writable; the game itself only reads tables.
template <class Model>
Model& writable(const std::shared_ptr<const Model>& row)
{
    return const_cast<Model&>(*row);
}

/// Starts a client without a window, with its own storage and a simulated clock, and acts like a player.
class ClientTest : public testing::Test {
protected:
    ClientTest();
    ~ClientTest() override;

    void start(); ///< restarts the client; the storage is kept

    /// Taps the middle of a part: "btn_ok", or "slot_2.btn" for a part inside another one. If several screens have such
    /// a part, taps the one on the topmost screen. Fails if the tap would hit something else.
    void tap(const std::string& part);
    /// Taps like `tap()`, but doesn't fail if another part receives the tap.
    static void tapUnchecked(const std::string& part);
    static std::string text(const std::string& part); ///< returns the text of a button or text field
    static bool canTap(const std::string& part);
    static bool isPointedAt(const std::string& part); ///< whether the tutorial's arrow points at the part
    static void tap(Point at);

    /// Drags the middle of the part by `way` and pauses before the release, so that a list doesn't scroll on.
    void drag(const std::string& part, Point way);
    void backKey();

    /// Reads records as if the server had sent them in an answer.
    static void receive(const std::string& records, const UpdateOptions& options = {});

    void seconds(double count); ///< runs the game for `count` seconds of game time; no answers arrive meanwhile

    /// Returns the keys of the shown screens, from the bottom up.
    static std::vector<std::string> shown();

    /// Returns the lines logged since the last call.
    std::vector<std::string> logged() { return std::exchange(log_, {}); }
    bool hasLogged(const std::string& text) const;

    static std::string situation(); ///< returns the shown screens and the last log lines, to explain a time-out

    /// Called before each tap on a part. `OnlineTest` waits here until the loading cover has disappeared.
    virtual void waitForCover() {}

    std::filesystem::path storage;
    bool language_of_tests = true; ///< whether a new client uses English, not the machine's language
    int exits = 0;                 ///< how often the client has asked to be closed

private:
    std::unique_ptr<DeviceMain> device_;
    inline static std::vector<std::string> log_; ///< static, so that `situation()` can read the lines
};
