// Measures drawing a screen of many parts, relative to a plain loop of the same draw calls. Also checks that unchanged
// parts aren't drawn again.

#include <SDL.h>
#include <cairo.h>

#include <vector>

#include "bench.h"
#include "platform/Leaves.h"
#include "platform/Screen.h"
#include "platform/Stage.h"
#include "platform/Theme.h"

namespace {

// Times 50 frames of 300 leaves in two ways: as direct SDL copies onto a surface in memory, and as
// panels on the stage drawn through a `Screen`. Both take their layout from `placeOf()` and shift
// the first leaf by one unit on odd frames, so their ratio shows what the display tree adds. The
// stage is shared by the whole process. `addLeaves()` therefore empties it before `drawFrames()`
// picks its first child, and both benchmarks empty it again at the end.
constexpr int leaves = 300, columns = 20, frames = 50;
constexpr double side = 48, step_x = 60, step_y = 44;

Point placeOf(int leaf)
{
    // `leaf / columns` is an integer division: leaf 45 is in column 5 of row 2, at (320, 108).
    // Rows are 44 apart but leaves are 48 high, so neighbouring rows overlap by 4.
    return {20 + leaf % columns * step_x, 20 + double(leaf / columns) * step_y};
}

/// Draws the frames of `drawFrames()` with plain SDL calls, without a display tree. Returns the time in milliseconds.
double bareLoop()
{
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormat(0, 1280, 720, 32, SDL_PIXELFORMAT_ARGB8888);
    SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(surface);
    const auto picture = Theme::picture("close-up", side, side, 1);
    std::vector<SDL_Texture*> textures;
    for (int i = 0; i < leaves; ++i) {
        SDL_Texture* texture =
            SDL_CreateTexture(renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, int(side), int(side));
        SDL_UpdateTexture(texture, nullptr, cairo_image_surface_get_data(picture->surface()),
                          cairo_image_surface_get_stride(picture->surface()));
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
        textures.push_back(texture);
    }
    // The textures already exist here, so the time covers the drawing but not the set-up.
    const double time = milliseconds([&] {
        for (int frame = 0; frame < frames; ++frame) {
            SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
            SDL_RenderClear(renderer);
            for (int i = 0; i < leaves; ++i) {
                const Point at = placeOf(i);
                const SDL_FRect place{float(at.x + (i ? 0 : frame % 2)), float(at.y), float(side), float(side)};
                SDL_RenderCopyF(renderer, textures[i], nullptr, &place);
            }
            SDL_RenderPresent(renderer);
        }
    });
    // This also destroys the textures that belong to the renderer. The surface has to outlive the
    // renderer, which draws into it.
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(surface);
    return time;
}

void addLeaves()
{
    Stage::reset();
    for (int i = 0; i < leaves; ++i) {
        Panel& panel = Stage::root().make<Panel>("close-up", side, side);
        panel.x = placeOf(i).x;
        panel.y = placeOf(i).y;
    }
}

/// Draws frames in which only the first object on the stage moves.
void drawFrames(Screen& screen)
{
    DisplayObject& moving = *Stage::root().children().front();
    for (int frame = 0; frame < frames; ++frame) {
        // Frame 49 leaves the object at 21 and the next call starts at 20, so it moves in each
        // frame even across calls.
        moving.x = placeOf(0).x + frame % 2;
        screen.draw(Stage::root());
    }
}

} // namespace

void benchWindow()
{
    const auto costOf = [](Screen& screen) {
        drawFrames(screen); // not measured, because the first frame also creates the pictures
        // CPU time leaves out any waiting for the display, which would otherwise count against the
        // window.
        const double before = cpuMilliseconds();
        for (int i = 0; i < 5; ++i) drawFrames(screen);
        return cpuMilliseconds() - before;
    };
    SDL_Init(SDL_INIT_VIDEO);
    addLeaves();
    const double in_memory = costOf(*Screen::memory(1));
    report("frame-in-a-window-over-one-in-memory", costOf(*Screen::window("bench", 1280, 720)) / in_memory, 3);
    Stage::reset();
}

void benchDrawing()
{
    const double bare = bareLoop();

    addLeaves();
    const auto screen = Screen::memory(1);
    const double tree = milliseconds([&] { drawFrames(*screen); });
    report("frame-of-300-leaves-over-bare-loop", tree / bare, 1.25);

    int drawn = 0;
    for (int frame = 0; frame < frames; ++frame) drawn += screen->draw(Stage::root());
    report("pictures-drawn-of-a-still-screen", drawn, 0);

    TextField& text = Stage::root().make<TextField>(300, 40, TextLook{});
    text.setText("The same");
    screen->draw(Stage::root());
    // The counter covers all text fields so far. Reading it after the first draw leaves out the
    // layout that the new text needs.
    const long layouts = TextField::layouts();
    for (int i = 0; i < 1000; ++i) {
        text.setText("The same");
        text.setColor(text.color());
        screen->draw(Stage::root());
    }
    report("layouts-of-an-unchanged-text", double(TextField::layouts() - layouts), 0);
    Stage::reset();
}
