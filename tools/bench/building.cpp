// Measures how long a developer waits to see a change.

#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>

#include "bench.h"

namespace {

/// Adds a line to a source file. The destructor restores the file.
class Change {
public:
    Change(std::filesystem::path file, const std::string& line)
        : file_(std::move(file)), before_(file_.string() + ".bench")
    {
        std::filesystem::copy_file(file_, before_);
        std::ofstream(file_, std::ios::app) << line << "\n";
    }
    ~Change() { std::filesystem::rename(before_, file_); }

private:
    std::filesystem::path file_, before_;
};

/// Runs a command in the source folder. Returns its time in seconds, or 1e9 if it fails.
double seconds(const std::string& command)
{
    const auto begun = std::chrono::steady_clock::now();
    if (std::system(("cd \"" SOURCE_DIR "\" && " + command + " > /dev/null").c_str()) != 0) return 1e9;
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begun).count();
}

} // namespace

void benchBuilding(const std::string& folder)
{
    const std::string picture =
        std::filesystem::temp_directory_path() / ("korvanth-bench-" + std::to_string(::getpid()) + ".png");
    const std::string build = "tools/build \"" + folder + "\" korvanth";
    seconds(build);
    {
        const Change art(SOURCE_DIR "/src/game/display/popup/main/SimplePopup.xml", "<!-- changed -->");
        report("changed-art-to-its-picture-seconds", seconds("\"" + folder + "/shot\" simple " + picture + " Hello"),
               5);
    }
    std::filesystem::remove(picture);
    {
        // The struct gets a new name each time, so that the compiler cache has no result for the file.
        const Change record(SOURCE_DIR "/src/game/data/bean/Hero.h",
                            "struct Bench" + std::to_string(::time(nullptr)) + " {};");
        report("changed-record-to-running-client-seconds", seconds(build + " && \"" + folder + "/bench\" --client"),
               30);
    }
    seconds(build);
}
