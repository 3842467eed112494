// Plays at random through all screens, with a local server and a bad connection. From time to time, the client is
// killed and starts again. Prints each step, and ends at the first fault.

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>

#include "Restart.h"
#include "Wanderer.h"
#include "game/common/InterDevice.h"
#include "game/control/GameVarControl.h"
#include "game/control/SOControl.h"
#include "game/main/Settings.h"
#include "game/main/sub/GooglePlay.h"
#include "lib/Log.h"
#include "platform/Clock.h"
#include "platform/Stage.h"
#include "platform/Storage.h"
#include "platform/Theme.h"

namespace {

constexpr const char* usage = R"(usage: wander [OPTIONS]
  --seed N        seed of the random choices (default 1)
  --minutes N     game time to play (default 5)
  --stay          never kills the client
  --new           starts with a new player
  --nonsense      changes the server's answers at random
  --sessions N    plays in real time, with sessions of N seconds; one answer in five is lost or late
  --edition NAME  plays another edition: ostrel, mirrin, ios, or a store such as naver
)";

struct Options : Wanderer::Options {
    // Only main() reads these fields: play() takes the base type, so a client sees just the
    // Wanderer options. `of_server` collects the arguments for restartWithServer().
    bool stays = false, is_new = false;
    std::vector<std::string> of_server;
};

// Throws the usage text for an unknown word, and also for an option whose value is missing,
// because such an option matches only if another word follows.
Options read(char** words)
{
    Options options;
    // Starts after the program's name and ends at the null pointer that closes the list. Only the
    // local copy of the pointer moves, so main() can still pass on the whole list.
    while (*++words) {
        const std::string word = *words;
        if (word == "--stay")
            options.stays = true;
        else if (word == "--nonsense")
            options.nonsense = true;
        else if (word == "--new")
            options.is_new = true;
        else if (word == "--sessions" && words[1])
            options.sessions = std::atoi(*++words), options.bad_line = false;
        else if (word == "--edition" && words[1])
            options.of_server.insert(options.of_server.end(), {word, *++words});
        else if (word == "--seed" && words[1])
            options.seed = unsigned(std::atoi(*++words));
        else if (word == "--minutes" && words[1])
            options.minutes = std::atof(*++words);
        else
            throw std::runtime_error(usage);
    }
    return options;
}

/// Runs a client for `options.minutes` of game time. Returns 1 after a fault.
int play(const Wanderer::Options& options, const std::filesystem::path& home)
{
    // Each client opens the same directory, so it starts with whatever the one before it left
    // there.
    Storage::open(home / "storage");
    Stage::start();
    Wanderer wanderer(options);
    GameVarControl::getSO();
    GameVarControl::toggleLanguage("en");
    const GooglePlay device;
    // Must come before the watch below, which would otherwise be removed too.
    InterDevice::goto_shutdown.unregisterAll();
    const auto leaving = InterDevice::goto_shutdown.watch([&] { wanderer.has_left = true; });
    try {
        wanderer.play();
    } catch (const std::exception& error) {
        std::printf("%s\n", error.what());
        // The process ends with _Exit(), which doesn't flush, so the message could be lost if the
        // output goes to a pipe or a file.
        std::fflush(stdout);
        return 1;
    }
    return 0;
}

/// Runs `work` in a new process, which ends without any cleanup, like a client that is killed. Returns whether `work`
/// failed.
template <class Work>
int killedAfter(Work work)
{
    // Otherwise the child would inherit a copy of any buffered text, which could then be printed
    // twice.
    std::fflush(nullptr);
    const pid_t child = ::fork();
    if (child == 0) std::_Exit(work());
    int status = 0;
    ::waitpid(child, &status, 0);
    if (WIFSIGNALED(status))
        std::printf(WTERMSIG(status) == SIGALRM ? "The client hangs.\n" : "The client has crashed.\n");
    // The raw status is nonzero both after an exit code other than 0 and after a death by signal.
    return status != 0;
}

} // namespace

int main(int, char** words)
{
    std::filesystem::path home;
    int result = 0;
    try {
        Options options = read(words);
        if (options.is_new)
            options.of_server.emplace_back("--new");
        else // an advanced player, who can open every screen
            for (const char* change : {"player.level=30", "player.medal=2000", "player.bp=90", "player.dp=90",
                                       "raid_player.rp=90", "raid.phase=boss", "conquest.phase=open"})
                options.of_server.insert(options.of_server.end(), {"--set", change});
        home = restartWithServer(words, options.of_server);
        ::setenv("PATH", "", 1); // so that links open no browser
        Log::output = {};
        Settings::load(home / "settings.json");
        // Keeps what precedes the last "/login/" of the URL, so the settings must be loaded first.
        options.server = Settings::property.login_url->substr(0, Settings::property.login_url->rfind("/login/"));
        Theme::load("game/theme/");
        // `options.minutes` is overwritten for each client below, so the total is kept here.
        const double all = options.minutes;
        // A child's writes to ordinary memory never reach the parent. The mapping starts at zero.
        double& played = *static_cast<double*>( // minutes that all clients have played, in shared memory
            ::mmap(nullptr, sizeof(double), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));
        for (; played < all && result == 0; ++options.seed) {
            // A client gets 1 to 10 minutes, but no more than remain. With 20 minutes and seed 1,
            // the clients get 8, 5 and 2 minutes, then seed 4 would give 9 but only about 5 are
            // left.
            options.minutes = options.stays ? all - played : std::min(all - played, 1.0 + options.seed * 7 % 10);
            std::printf("--- a client starts, for %.0f minutes, with --seed %u\n", options.minutes, options.seed);
            result = killedAfter([&] {
                const int end = play(options, home);
                // Runs in the child. A client that dies by a signal adds nothing, but its result
                // ends the loop anyway.
                played += Clock::now() / 60'000;
                return end;
            });
        }
    } catch (const std::exception& error) {
        std::fprintf(stderr, "%s\n", error.what());
        result = 1;
    }
    // Reached after success and failure alike, but not by a child that ends in _Exit(), so the
    // directory outlives each client.
    std::filesystem::remove_all(home);
    return result;
}
