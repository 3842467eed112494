// Measures the time from the start of the process to the first picture, the memory, and the CPU time of an unchanged
// screen.

#include <SDL.h>
#include <pango/pangocairo.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <memory>
#include <vector>

#include "bench.h"
#include "game/main/sub/GooglePlay.h"
#include "platform/App.h"
#include "platform/Clock.h"
#include "platform/Storage.h"
#include "platform/Theme.h"

namespace {

// Starts this program again as a child process, once as a bare window and once as the client, and
// compares how soon each reports and how much memory it uses. The child sends `Told` records
// through its standard output, which `start()` has connected to a pipe. The bare window sends one
// record, and the client sends a second one after standing still for a while. `benchStart()`
// alternates both kinds and keeps the shortest start of each.
constexpr double still_milliseconds = 1500;

/// What a program has measured about itself. The program writes this to its standard output.
struct Told {
    // The record travels as raw bytes, so it must stay trivially copyable, without strings or
    // pointers. Both ends run the same program and agree on the layout.
    double megabytes = 0, busy_percent = 0;
};

/// Returns the storage folder of the clients that the process `bench` starts.
std::filesystem::path storageOf(pid_t bench)
{
    // `benchStart()` passes its own process id and the client passes its parent's, so both arrive
    // at the same folder without an extra argument.
    return std::filesystem::temp_directory_path() / ("korvanth-bench-" + std::to_string(bench));
}

void send(const Told& told)
{
    std::fwrite(&told, sizeof told, 1, stdout);
    // Output to a pipe is buffered, so without this the first report could arrive as late as the
    // child's exit and spoil the measured start.
    std::fflush(stdout);
}

/// Starts `program` with the argument `mode`. Returns the milliseconds until the program's first report, and stores its
/// last report in `told`.
double start(const char* program, const char* mode, Told& told)
{
    int ends[2];
    if (::pipe(ends) != 0) return 0;
    // The clock starts before the fork, so the time includes creating the process and loading the
    // program.
    const auto begun = std::chrono::steady_clock::now();
    const pid_t child = ::fork();
    if (child == 0) {
        ::dup2(ends[1], STDOUT_FILENO);
        ::close(ends[0]);
        ::close(ends[1]);
        ::execl(program, program, mode, static_cast<char*>(nullptr));
        ::_exit(127);
    }
    ::close(ends[1]);
    double first = 0;
    // Each record overwrites the one before, so the last one remains. The loop ends when the child
    // exits, and only because the parent has closed its own writing end: otherwise `read()` would
    // wait forever.
    while (::read(ends[0], &told, sizeof told) == ssize_t(sizeof told))
        if (first == 0)
            first = std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - begun).count();
    ::close(ends[0]);
    ::waitpid(child, nullptr, 0);
    // This is still 0 if the child ended without sending a record.
    return first;
}

} // namespace

double megabytes()
{
    std::ifstream status("/proc/self/status");
    for (std::string word; status >> word;)
        if (word == "VmRSS:") {
            // The system gives this value in kilobytes: 51200 becomes 50.
            double kilobytes = 0;
            status >> kilobytes;
            return kilobytes / 1024;
        }
    return 0;
}

double cpuMilliseconds()
{
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    // For example, 2 seconds and 500000 microseconds become 2500 milliseconds.
    const auto of = [](const timeval& t) { return double(t.tv_sec) * 1000 + double(t.tv_usec) / 1000; };
    return of(usage.ru_utime) + of(usage.ru_stime);
}

int runBareWindow()
{
    SDL_Init(SDL_INIT_VIDEO);
    SDL_Window* window = SDL_CreateWindow("bare", 0, 0, 1280, 720, SDL_WINDOW_RESIZABLE);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 600, 60);
    cairo_t* cairo = cairo_create(surface);
    PangoLayout* layout = pango_cairo_create_layout(cairo);
    pango_layout_set_text(layout, "KORVANTH", -1);
    cairo_set_source_rgb(cairo, 1, 1, 1);
    pango_cairo_show_layout(cairo, layout);
    cairo_surface_flush(surface);
    SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, 600, 60);
    SDL_UpdateTexture(texture, nullptr, cairo_image_surface_get_data(surface), cairo_image_surface_get_stride(surface));
    const SDL_Rect place{100, 100, 600, 60};
    SDL_RenderCopy(renderer, texture, nullptr, &place);
    SDL_RenderPresent(renderer);
    // The bare window's CPU time isn't measured, so its share stays 0.
    send({megabytes(), 0});
    return 0;
}

int runClient()
{
    Storage::open(storageOf(::getppid()));
    Theme::load("game/theme/");
    // This is declared outside the callback so that the device lives until `App::run()` returns.
    std::unique_ptr<DeviceMain> device;
    App::run("KORVANTH", [&] {
        device = std::make_unique<GooglePlay>();
        // Wait for two passes of the main loop, because the first pass draws the first picture.
        Clock::later([] {
            Clock::later([] {
                Told told{megabytes(), 0};
                send(told);
                // Read after sending, so the report's own cost doesn't count towards the still
                // screen.
                const double before = cpuMilliseconds();
                Clock::later(
                    [told, before]() mutable {
                        // 15 ms of CPU time within the 1500 ms give 1 percent.
                        told.busy_percent = (cpuMilliseconds() - before) / still_milliseconds * 100;
                        send(told);
                        App::exit();
                    },
                    still_milliseconds);
            });
        });
    });
    return 0;
}

void benchStart(const char* program)
{
    constexpr int runs = 5;
    Told bare, client;
    double bare_start = 1e9, client_start = 1e9;
    for (int i = 0; i < runs; ++i) {
        // `bare` and `client` are overwritten in each run, so the memory and CPU values come from
        // the last run, while the start times are the best of five.
        bare_start = std::min(bare_start, start(program, "--bare-window", bare));
        client_start = std::min(client_start, start(program, "--client", client));
    }
    // The client runs share this folder, so it can't be removed before the last of them has ended.
    std::filesystem::remove_all(storageOf(::getpid()));
    report("still-screen-cpu-percent", client.busy_percent, 1);
    report("start-to-first-picture-over-bare-window", client_start / bare_start, 1.5);
    report("memory-over-bare-window-megabytes", client.megabytes - bare.megabytes, 40);
    benchWindow();
}
