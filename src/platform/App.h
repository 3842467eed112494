#pragma once

#include <functional>
#include <optional>
#include <string>

/// The running program: its window, its loop, and what the system tells it.
class App {
public:
    struct Events {
        std::function<void()> back;       ///< the back key, Escape on a keyboard
        std::function<void()> activate;   ///< seen again
        std::function<void()> deactivate; ///< sent to the background
        std::function<void(bool)> attend; ///< whether this window has the keyboard; else another may cover it
    };

    static Events events;

    /// Opens the window, calls `start` and runs until `exit`. Throws a std::runtime_error when there is no window to be
    /// had.
    static void run(const std::string& title, const std::function<void()>& start);

    /// Ends the loop after the current call.
    static void exit();

    static std::string language(); ///< the system's: "ko"; of Chinese "zh-CN" or "zh-TW", by how the country writes it
    static std::string locale();   ///< the first that its user prefers: "in-ID", "th-TH"

    /// A file that came with the program, beside it; nothing when there is none of that name.
    static std::optional<std::string> packageFile(const std::string& name);

    /// Hands an address to the system's browser or store, as one argument. Only http, https and stores' schemes open.
    static bool openLink(const std::string& address);
};
