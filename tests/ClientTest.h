#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "game/data/Gains.h"
#include "game/main/sub/GooglePlay.h"
#include "platform/Stage.h"

/// A row of a table, to be changed: the game only reads it.
template <class Model>
Model& changeable(const std::shared_ptr<const Model>& row)
{
    return const_cast<Model&>(*row);
}

/// A client that has just started in a storage of its own, without a window and with stepped time, and the hands of a
/// player.
class ClientTest : public testing::Test {
protected:
    ClientTest();
    ~ClientTest() override;

    void start(); ///< once more, with what the storage holds

    /// Taps the middle of a part of the topmost shown screen that has it: "btn_ok", or "slot_2.btn" for one inside
    /// another. Fails when the tap would go elsewhere.
    void tap(const std::string& part);
    static void tapWhere(const std::string& part);    ///< taps there, whatever takes it
    static std::string text(const std::string& part); ///< what it says
    static bool canTap(const std::string& part);
    static bool isPointedAt(const std::string& part); ///< by the tutorial's arrow
    static void tap(Point at);

    /// Presses the middle of the part and goes so far with it, and holds still before it lets go: nothing is flung.
    void drag(const std::string& part, Point way);
    void backKey();

    /// Reads records as if an answer of the server had brought them.
    static void hear(const std::string& records, const Reading& reading = {});

    void seconds(double count); ///< let time pass

    /// The screens on the display, from the bottom up, by their keys.
    static std::vector<std::string> shown();

    /// The lines written since the last call.
    std::vector<std::string> logged() { return std::exchange(log_, {}); }
    bool hasLogged(const std::string& text) const;

    static std::string situation(); ///< what is shown and was logged last, for who waits in vain

    virtual void waitForCover() {} ///< a player taps when the spinner has gone

    std::filesystem::path storage;
    bool language_of_tests = true; ///< English, whatever the machine speaks
    int exits = 0;                 ///< how often the client asked to end

private:
    std::unique_ptr<DeviceMain> device_;
    inline static std::vector<std::string> log_; ///< of the one test that this process runs
};
