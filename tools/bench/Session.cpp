/*
 * Runs a real client against a local server in a child process, so that benchmarks can measure the
 * game as a player would notice it. The constructor starts the server first, because the client
 * loads the settings file that appears once the server is up. After that, everything goes through
 * `runUntil()`, which handles network answers, moves the clock and draws until a condition holds.
 * The destructor ends the server before it deletes the client's storage.
 */
#include "Session.h"

#include <sched.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <stdexcept>

#include "bench.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/top/TitlePage.h"
#include "game/main/Settings.h"
#include "game/main/sub/GooglePlay.h"
#include "platform/Canvas.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/Storage.h"

namespace {

using Time = std::chrono::steady_clock;

double since(Time::time_point start)
{
    return std::chrono::duration<double, std::milli>(Time::now() - start).count();
}

/// Binds this process to one half of the cores. On a shared core, client and server would delay each other.
void useHalf(int half)
{
    const int cores = int(::sysconf(_SC_NPROCESSORS_ONLN));
    cpu_set_t set;
    CPU_ZERO(&set);
    // Both halves use the same integer division, so they meet without overlap: of 7 cores, half 0
    // gets cores 0 to 2 and half 1 gets 3 to 6.
    for (int core = half * cores / 2; core < (half + 1) * cores / 2; ++core) CPU_SET(core, &set);
    ::sched_setaffinity(0, sizeof set, &set);
}

} // namespace

Session::Session(const std::string& folder)
    : settings_(folder + "/bench-settings.json"),
      storage_(std::filesystem::temp_directory_path() / ("korvanth-bench-net-" + std::to_string(::getpid())))
{
    startServer(folder);
    Settings::load(settings_);
    Storage::open(storage_);
    Stage::reset();
    Stage::start();
    device_ = std::make_unique<GooglePlay>();
    screen_ = Screen::memory(1);
    runUntil([] { return Page::get<TitlePage>()->findPart("btn_connect")->visible; });
}

// Waiting for the child after the signal makes sure that the server has ended and leaves no zombie
// process.
Session::~Session()
{
    ::kill(server_, SIGTERM);
    ::waitpid(server_, nullptr, 0);
    std::filesystem::remove_all(storage_);
}

/// Starts the server with an open conquest and an open raid. If they opened during a measurement, their pictures would
/// look like a memory leak.
void Session::startServer(const std::string& folder)
{
    // A file from an earlier run would end the waiting loop below at once, before the new server
    // is ready.
    std::filesystem::remove(settings_);
    server_ = ::fork();
    if (server_ == 0) {
        const std::string server = folder + "/local-server", modules = folder + "/modules";
        ::prctl(PR_SET_PDEATHSIG, SIGTERM);
        ::close(STDOUT_FILENO);
        // The binding survives `execl()`, so it can be set here, before the server's program
        // replaces this process.
        useHalf(1);
        ::execl(server.c_str(), server.c_str(), "--tests", "--modules", modules.c_str(), "--settings",
                settings_.c_str(), "--set", "conquest.phase=open", "--set", "raid.phase=boss",
                static_cast<char*>(nullptr));
        ::_exit(127);
    }
    useHalf(0);
    // An empty file doesn't count, since the server may have created it without writing yet.
    // `waitpid()` returns 0 as long as the child runs. Any other result, such as after exit code
    // 127 when the program can't be started, ends the waiting with an error.
    while (!std::filesystem::exists(settings_) || std::filesystem::file_size(settings_) == 0) {
        if (::waitpid(server_, nullptr, WNOHANG) != 0) throw std::runtime_error("the local server doesn't start");
        ::usleep(10'000);
    }
}

// The condition is tested before each frame, so if it holds from the start, nothing is drawn and
// the result is 0.
double Session::runUntil(const std::function<bool()>& condition)
{
    constexpr double frame = 1000.0 / Stage::frames_per_second, longest = 120'000;
    const auto start = Time::now();
    const double begun = Clock::now();
    double latest = 0;
    while (!condition()) {
        if (since(start) > longest)
            throw std::runtime_error("the game doesn't respond; are `local-server` and `modules` up to date?");
        const double before = cpuMilliseconds();
        // Sleeps until the next timer is due, but no longer than one frame. If it is due in 10 ms,
        // it waits up to 10 ms; if it is overdue, it doesn't wait. Sleeping hardly adds CPU time,
        // so it doesn't count as delay.
        Http::wait(std::min(frame, std::max(0.0, Clock::nextDue() - begun - since(start))));
        // The game's clock follows real time, so after a slow frame it jumps ahead by the whole
        // delay.
        Clock::turn(begun + since(start));
        Canvas canvas(1);
        Stage::root().draw(canvas, {}, 1); // creates the pictures that are new on the screen
        // Must stay before `screen_->draw()`, or the draw calls would count. If a frame is 40 ms
        // and the work took 60 ms, `latest` becomes 20 and the function returns 0.5.
        latest = std::max(latest, cpuMilliseconds() - before - frame);
        screen_->draw(Stage::root());
    }
    return latest / frame;
}

double Session::login()
{
    Page::get<TitlePage>()->loginSelectServer(1);
    return runUntil([] { return GameData::player != nullptr; });
}
