// Measures the delays that players and developers notice. Most figures are relative to the simplest program that does
// the same work. Without arguments, measures everything; `build/bench battle net` measures only "battle" and "net".

#include "bench.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <functional>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "lib/Log.h"
#include "platform/Canvas.h"
#include "platform/Clock.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/Theme.h"

void report(const std::string& name, double value, double limit)
{
    std::printf("%s %.4g limit %.4g\n", name.c_str(), value, limit);
    std::fflush(stdout);
}

/// The time of the draw calls can't be measured directly. So it is calculated: the whole drawing time, minus the time
/// that the display tree needs to list what has to be drawn.
double overDrawCalls(Screen& screen, int frames)
{
    double drawing = 0, asking = 0;
    for (int i = 0; i < frames; ++i) {
        Clock::step(1000.0 / Stage::frames_per_second);
        asking += milliseconds(
            [] {
                Canvas canvas(1);
                Stage::root().draw(canvas, {}, 1);
            },
            3);
        drawing += milliseconds([&] { screen.draw(Stage::root()); }, 1);
    }
    return drawing / (drawing - asking);
}

/// Runs one group of measurements in a process of its own. In a shared process, the memory used by one group would
/// change the speed of the next.
void runApart(const std::function<void()>& run)
{
    const pid_t part = ::fork();
    if (part == 0) {
        run();
        ::_exit(0);
    }
    int status = 0;
    if (::waitpid(part, &status, 0) != part || status != 0) std::exit(1);
}

int main(int count, char** words)
{
    Log::output = {};
    ::setenv("SDL_AUDIODRIVER", "dummy", 1);
    ::setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1); // so that Ctrl+C ends the program
    const std::string mode = count > 1 ? words[1] : "";
    if (mode == "--bare-window") return runBareWindow();
    if (mode == "--client") return runClient();

    const std::string folder = std::filesystem::absolute(words[0]).parent_path();
    const std::pair<const char*, std::function<void()>> parts[] = {
        {"start", [&] { benchStart(words[0]); }},
        {"drawing", benchDrawing},
        {"data", benchData},
        {"battle", [&] { benchBattle(folder); }},
        {"net", [&] { benchNet(folder); }},
        {"pages", [&] { benchPages(folder); }},
        {"building", [&] { benchBuilding(folder); }},
    };
    const std::set<std::string> chosen(words + 1, words + count);
    const bool opens_windows = chosen.empty() || chosen.contains("start") || chosen.contains("building");
    if (opens_windows && !std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) {
        std::vector<char*> command = {const_cast<char*>("xvfb-run"), const_cast<char*>("-a")};
        command.insert(command.end(), words, words + count + 1);
        ::execvp(command[0], command.data());
        std::fprintf(stderr, "bench: a display is needed, or xvfb-run\n");
        return 1;
    }
    Theme::load("game/theme/");
    for (const auto& [name, run] : parts)
        if (chosen.empty() || chosen.contains(name)) runApart(run);
}
