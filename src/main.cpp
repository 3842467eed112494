/*
 * Runs the game from the command line to the exit status. The log is redirected first, so that the
 * later steps already write to the file. Errors arrive as exceptions and end as one line on
 * standard error, with a separate status for a bad settings file.
 */
#include <cstdio>
#include <cstring>
#include <memory>
#include <stdexcept>
#include <string>

#include "game/main/Settings.h"
#include "game/main/sub/GooglePlay.h"
#include "lib/Log.h"
#include "platform/App.h"
#include "platform/Storage.h"
#include "platform/Theme.h"

namespace {

struct Options {
    // An option that isn't given stays empty.
    std::string settings, storage, log;
};

/// Parses the command line. If the command line is wrong, throws a std::runtime_error that explains the usage.
Options read(int count, char** words)
{
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string word = words[i];
        std::string* value = word == "--settings"  ? &options.settings
                             : word == "--storage" ? &options.storage
                             : word == "--log"     ? &options.log
                                                   : nullptr;
        // Catches unknown words as well as an option at the end without its value, such as a final
        // "--log".
        if (!value || i + 1 == count)
            throw std::runtime_error("usage: korvanth [--settings FILE] [--storage DIR] [--log FILE]");
        *value = words[++i];
    }
    return options;
}

/// Sends the log to a file, so that standard error is free for messages to the player.
void logTo(const std::string& name)
{
    // Empties an existing file. It stays open, because the function below writes to it for as long
    // as it is installed.
    std::FILE* file = std::fopen(name.c_str(), "w");
    if (!file) throw std::runtime_error(name + " can't be written");
    std::setvbuf(file, nullptr, _IOLBF, BUFSIZ); // so that a crash loses no line
    Log::output = [file](const std::string& line) { std::fprintf(file, "%s\n", line.c_str()); };
}

// Differs from the general status 1, so that the calling program can recognize this case.
constexpr int wrong_settings = 2;

} // namespace

int main(int count, char** words)
{
    try {
        const Options options = read(count, words);
        if (!options.log.empty()) logTo(options.log);
        try {
            if (!options.settings.empty()) Settings::load(options.settings);
        } catch (const std::exception& error) {
            std::fprintf(stderr, "%s: %s\n", options.settings.c_str(), error.what());
            return wrong_settings;
        }
        Storage::open(options.storage);
        // A second instance ends here, before it opens a window.
        if (!Storage::reserve("client.lock")) throw std::runtime_error("the game is running already");
        Theme::load("game/theme/");
        std::unique_ptr<DeviceMain> device;
        // The device is created inside `run()`, once SDL, the clock and the stage have started.
        App::run("KORVANTH", [&] { device = std::make_unique<GooglePlay>(); });
        // `run()` returns normally only after it has called the function above, so `device` is
        // set.
        device->end();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "korvanth: %s\n", error.what());
        return 1;
    }
}
