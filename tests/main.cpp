// Runs each test in its own process, so that tests share no state and a crash fails only one test. Several tests run in
// parallel, each with its own local server. --here runs the chosen tests in this process, for a debugger.

#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <iostream>
#include <map>
#include <sstream>
#include <string>
#include <vector>

#include "platform/FileUtil.h"
#include "platform/Theme.h"

namespace {

/// Returns the settings files. There is one for each local server, and each local server runs one test at a time.
std::vector<std::string> settingsFiles()
{
    std::istringstream files(std::getenv("KORVANTH_SETTINGS") ? std::getenv("KORVANTH_SETTINGS") : "");
    std::vector<std::string> all{std::istream_iterator<std::string>(files), {}};
    if (all.empty()) all.emplace_back();
    return all;
}

std::string outputOf(pid_t test)
{
    return "/tmp/korvanth-test-" + std::to_string(test) + ".txt";
}

/// Starts a process with its output in a file.
template <class Work>
pid_t start(Work work)
{
    std::fflush(nullptr);
    const pid_t child = ::fork();
    if (child != 0) return child;
    if (!std::freopen(outputOf(::getpid()).c_str(), "w", stdout)) std::_Exit(2);
    ::dup2(::fileno(stdout), ::fileno(stderr));
    const int result = work();
    std::fflush(nullptr);
    std::_Exit(result);
}

std::string takeOutput(pid_t test)
{
    const std::string file = outputOf(test);
    const std::string output = FileUtil::read(file);
    std::remove(file.c_str());
    return output;
}

/// Returns the full names of the tests that match the filter.
std::vector<std::string> chosenTests()
{
    const pid_t lister = start([] {
        GTEST_FLAG_SET(list_tests, true);
        return RUN_ALL_TESTS();
    });
    ::waitpid(lister, nullptr, 0);
    std::istringstream lines(takeOutput(lister));
    std::vector<std::string> names;
    std::string suite;
    for (std::string line; std::getline(lines, line);) {
        line = line.substr(0, line.find("  #")); // removes the test's parameter, which follows the name
        if (line.starts_with("  "))
            names.push_back(suite + line.substr(2));
        else
            suite = line;
    }
    return names;
}

struct Running {
    std::string name, settings;
};

/// Limit for the CPU time of a test, in seconds. Other processes on a busy machine don't use up this time.
constexpr rlim_t most_work = 240;
/// Limit for the duration of a test, in seconds. It ends tests that wait for ever without using CPU time.
constexpr unsigned most_seconds = 600;

const char* endOf(int status)
{
    if (!WIFSIGNALED(status)) return "";
    const int signal = WTERMSIG(status);
    return signal == SIGALRM || signal == SIGXCPU ? ", which didn't end" : ", which crashed";
}

} // namespace

int main(int count, char** words)
{
    testing::InitGoogleTest(&count, words);
    Theme::load("game/theme/");
    std::vector<std::string> free = settingsFiles();
    if (count > 1 && words[1] == std::string("--here")) {
        ::setenv("KORVANTH_SETTINGS", free.front().c_str(), 1);
        return RUN_ALL_TESTS();
    }

    const std::vector<std::string> names = chosenTests();
    const bool shows_progress = ::isatty(STDERR_FILENO);
    int passed = 0, failed = 0;
    std::map<pid_t, Running> running;
    const auto finish = [&] {
        int status = 0;
        const pid_t ended = ::wait(&status);
        const auto [name, settings] = running.extract(ended).mapped();
        free.push_back(settings);
        ++(status == 0 ? passed : failed);
        const std::string output = takeOutput(ended);
        if (shows_progress) std::cerr << "\r\033[K";
        if (status != 0) std::cout << output << "FAILED: " << name << endOf(status) << "\n\n";
        if (shows_progress && passed + failed < int(names.size()))
            std::cerr << "[" << passed + failed << "/" << names.size() << "] ";
    };
    for (const std::string& name : names) {
        while (free.empty()) finish();
        const std::string settings = free.back();
        free.pop_back();
        const pid_t test = start([&] {
            const rlimit work{most_work, RLIM_INFINITY};
            ::setrlimit(RLIMIT_CPU, &work);
            ::alarm(most_seconds);
            ::setenv("KORVANTH_SETTINGS", settings.c_str(), 1);
            GTEST_FLAG_SET(filter, name);
            GTEST_FLAG_SET(brief, true);
            return RUN_ALL_TESTS();
        });
        running[test] = {name, settings};
    }
    while (!running.empty()) finish();
    std::cout << passed << " passed, " << failed << " failed\n";
    return failed == 0 && passed > 0 ? 0 : 1;
}
