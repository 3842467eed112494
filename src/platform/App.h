#pragma once

#include <functional>
#include <optional>
#include <string>

/// The running program: its window, its main loop and the events of the system.
class App {
public:
    /// When the computer wakes up from sleep, `deactivate` is called first, and then `activate`, unless the window is
    /// minimized.
    struct Events {
        std::function<void()> back;              ///< the back key or Escape was pressed outside a text field
        std::function<void()> activate;          ///< the game has returned to the foreground
        std::function<void()> deactivate;        ///< the game has gone to the background
        std::function<void(bool)> focus_changed; ///< the window has got or lost the keyboard focus
    };

    static Events events;

    /// Opens the window, calls `start` and runs the main loop until `exit()` is called or the window is closed. Throws
    /// a std::runtime_error if there is no display.
    static void run(const std::string& title, const std::function<void()>& start);

    /// Ends the main loop after its current pass.
    static void exit();

    /// Returns the system's language, such as "ko". For Chinese, returns "zh-CN" or "zh-TW", depending on the country.
    static std::string language();
    static std::string locale(); ///< returns the user's preferred locale, such as "th-TH"

    /// Returns the content of a file in the program's folder, or nothing if it doesn't exist.
    static std::optional<std::string> packageFile(const std::string& name);

    /// Opens an address in the browser or the app store. Ignores addresses that begin with anything but http, https or
    /// the scheme of an app store.
    static void openLink(const std::string& address);
};
