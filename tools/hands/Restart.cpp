/*
 * Runs twice per start of a tool: the first pass replaces the process with the server, and the
 * second, recognized by an environment variable that `execv()` hands on, just returns the folder.
 */
#include "Restart.h"

#include <unistd.h>

#include <cstdio>
#include <cstdlib>

std::filesystem::path restartWithServer(char** words, const std::vector<std::string>& server_options)
{
    constexpr const char* home_variable = "KORVANTH_BESIDE";

    if (const char* home = std::getenv(home_variable)) return home;
    const auto folder = std::filesystem::read_symlink("/proc/self/exe").parent_path();
    // `execv()` keeps the process id, so the folder carries the id of the server.
    const auto home = std::filesystem::temp_directory_path() / ("korvanth-" + std::to_string(::getpid()));
    std::vector<std::string> command = {folder / "local-server", "--tests",    "--modules",
                                        folder / "modules",      "--settings", home / "settings.json"};
    command.insert(command.end(), server_options.begin(), server_options.end());
    command.emplace_back("--");
    for (; *words; ++words) command.emplace_back(*words);
    // These pointers refer to the strings in `command`, which must not change from here on.
    std::vector<char*> arguments;
    for (std::string& word : command) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    ::setenv(home_variable, home.c_str(), 1);
    for (const char* variable : {"SDL_VIDEODRIVER", "SDL_AUDIODRIVER"}) ::setenv(variable, "dummy", 1);
    ::setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1);                          // so that Ctrl+C ends the program
    ::setenv("ASAN_OPTIONS", "detect_leaks=0:quarantine_size_mb=16", 0); // don't report memory in use at the end
    ::execv(arguments[0], arguments.data());
    // Reached only if `execv()` failed, as it doesn't return on success.
    std::perror(arguments[0]);
    std::exit(1);
}
