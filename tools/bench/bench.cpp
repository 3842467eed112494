// Measures what players and engineers feel, against the plainest program that does the same in the same run.

#include "bench.h"

#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "lib/Log.h"
#include "platform/Theme.h"

void report(const std::string& name, double value, double limit)
{
    std::printf("%s %.4g limit %.4g\n", name.c_str(), value, limit);
    std::fflush(stdout);
}

int main(int count, char** words)
{
    Log::output = {};
    ::setenv("SDL_AUDIODRIVER", "dummy", 1);
    ::setenv("SDL_NO_SIGNAL_HANDLERS", "1", 1); // an interrupt ends it
    const std::string mode = count > 1 ? words[1] : "";
    if (mode == "--bare-window") return runBareWindow();
    if (mode == "--client") return runClient();

    if (!std::getenv("DISPLAY") && !std::getenv("WAYLAND_DISPLAY")) {
        ::execlp("xvfb-run", "xvfb-run", "-a", words[0], static_cast<char*>(nullptr));
        std::fprintf(stderr, "bench: a display is needed, or xvfb-run\n");
        return 1;
    }
    const std::string folder = std::filesystem::absolute(words[0]).parent_path();
    benchStart(words[0]);
    Theme::load("game/theme/");
    benchDrawing();
    benchData(); // before the battles: the memory that they leave behind makes plain parsing faster than a login finds
                 // it
    benchBattle(folder);
    benchNet(words[0]);
    benchBuilding(folder);
}
