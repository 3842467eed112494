/*
 * Shows the display tree through an SDL renderer, in a window or in a picture in memory. For each
 * frame, draw() measures the output, lets the tree collect its pieces in a Canvas, and stops if
 * they equal those of the last frame. Otherwise show() puts each piece on the renderer and uploads
 * its picture when it has no texture yet. The textures belong to the renderer but are recorded in
 * a map shared by the whole program, which is why only one Screen may exist at a time. Conversions
 * between window and stage rely on the scale and corner of the latest measure().
 */
#include "platform/Screen.h"

#include <SDL.h>
#include <cairo.h>

#include <algorithm>
#include <array>
#include <stdexcept>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "platform/DisplayObject.h"
#include "platform/Stage.h"
#include "platform/Theme.h"

namespace {

bool must_redraw = false; ///< whether the next `draw()` draws even if the tree hasn't changed
// The number of the current frame. `uploaded` stores it to tell how long ago a texture was shown.
int drawings = 0;
std::unordered_map<Picture*, int> uploaded; ///< the pictures that have a texture, with the last frame that showed them
bool has_screen = false;                    ///< whether a screen exists, to which these textures belong

/// Converts pixels from Cairo's premultiplied alpha to the renderer's straight alpha. Returns whether all are opaque.
bool unmultiply(const Uint32* from, Uint32* to, int count)
{
    Uint32 common = ~0u;
    // The top byte of the combined value is 255 only if each pixel has alpha 255.
    for (int i = 0; i < count; ++i) common &= from[i];
    if (common >> 24 == 255) {
        std::copy_n(from, count, to);
        return true;
    }
    static const auto shares = [] { // 255 / alpha for each alpha, times 2^16 to avoid fractions
        std::array<Uint32, 256> all{};
        // Alpha 0 keeps the share 0, which avoids a division by zero and makes such pixels fully
        // blank.
        for (Uint32 alpha = 1; alpha < 256; ++alpha) all[alpha] = ((255u << 16) + alpha / 2) / alpha;
        return all;
    }();
    for (int i = 0; i < count; ++i) {
        const Uint32 pixel = from[i], alpha = pixel >> 24, share = shares[alpha];
        const auto channel = [&](int shift) {
            // For example, alpha 128 has the share 130560, so a channel of 64 becomes (64 * 130560
            // + 32768) >> 16 = 128. The largest product, 255 * share of alpha 1, still fits into
            // 32 bits. The limit of 255 catches channels that are greater than their alpha.
            return std::min(255u, ((pixel >> shift & 0xff) * share + 0x8000) >> 16) << shift;
        };
        to[i] = alpha == 255 ? pixel : alpha << 24 | channel(16) | channel(8) | channel(0);
    }
    return false;
}

/// Returns whether OpenGL runs on the processor, without a graphics card. In this case, SDL's software renderer is
/// several times faster than OpenGL.
bool isSoftwareOpenGL()
{
    constexpr unsigned renderer = 0x1F01;
    using GetString = const char* (*)(unsigned);

    // OpenGL can be asked only while a context is current, so window() calls this after it has
    // created a renderer. Without a context the answer is false.
    const auto getString = SDL_GL_GetCurrentContext() ? GetString(SDL_GL_GetProcAddress("glGetString")) : nullptr;
    const char* told = getString ? getString(renderer) : nullptr;
    const std::string_view card = told ? told : "";
    return card.find("llvmpipe") != card.npos || card.find("softpipe") != card.npos;
}

/// Sets the icon that the system shows for the window.
void showIcon(SDL_Window* window)
{
    constexpr int size = 128;
    const Picture picture(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, size, size), 1);
    cairo_t* cairo = cairo_create(picture.surface());
    Theme::draw("app-icon", cairo, size, size);
    cairo_destroy(cairo);
    std::vector<Uint32> pixels(std::size_t(size) * size);
    unmultiply(reinterpret_cast<const Uint32*>(cairo_image_surface_get_data(picture.surface())), pixels.data(),
               size * size);
    // This SDL surface borrows the pixels, so the vector must outlive it.
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels.data(), size, size, 32, size * 4, SDL_PIXELFORMAT_ARGB8888);
    SDL_SetWindowIcon(window, icon);
    SDL_FreeSurface(icon);
}

[[noreturn]] void fail(const std::string& what)
{
    throw std::runtime_error(what + ": " + SDL_GetError());
}

} // namespace

Picture::~Picture()
{
    if (surface_) cairo_surface_destroy(surface_);
    if (!texture_) return;
    // Only pictures with a texture are in the map. Removing this one keeps freeTextures() and
    // forgetTextures() from following a dangling pointer.
    uploaded.erase(this);
    SDL_DestroyTexture(texture_);
}

Screen::Screen()
{
    // If this throws, the destructor doesn't run, so the flag stays set for the Screen that
    // already exists.
    if (std::exchange(has_screen, true)) throw std::logic_error("only one Screen can exist at a time");
}

std::unique_ptr<Screen> Screen::window(const std::string& title, int width, int height)
{
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    constexpr double inside_frame = 0.94; ///< share of the usable screen; leaves room for the window's frame
    if (SDL_Rect room; SDL_GetDisplayUsableBounds(0, &room) == 0) {
        double fits = inside_frame * std::min(double(room.w) / width, double(room.h) / height);
        // With 3840 x 2100 usable and a size of 1000 x 600, the factor is 0.94 * 3.5 = 3.29, so
        // the window becomes 3000 x 1800. Factors below 1 stay fractions, so the window shrinks to
        // fit a small screen.
        if (fits > 1) fits = std::floor(fits); // enlarges the stage only by a whole factor: 2, 3, ...
        width = int(width * fits);
        height = int(height * fits);
    }
    // From here on, the destructor cleans up if fail() throws, and allows another Screen to be
    // created.
    std::unique_ptr<Screen> screen(new Screen);
    // The window stays hidden until its renderer is settled, because that may take several
    // attempts.
    screen->window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                                       SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN);
    if (!screen->window_) fail("no window");
    if (Theme::has("app-icon")) showIcon(screen->window_);
    screen->renderer_ = SDL_CreateRenderer(screen->window_, -1, SDL_RENDERER_PRESENTVSYNC);
    if (screen->renderer_ && isSoftwareOpenGL()) {
        SDL_DestroyRenderer(screen->renderer_);
        // Without this hint, SDL would still use OpenGL to show each frame, which is slow without a graphics card.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        screen->renderer_ = SDL_CreateRenderer(screen->window_, -1, SDL_RENDERER_SOFTWARE);
        if (!screen->renderer_) // the software renderer fails on Wayland
            screen->renderer_ = SDL_CreateRenderer(screen->window_, -1, SDL_RENDERER_PRESENTVSYNC);
    }
    if (!screen->renderer_) fail("the window can't be drawn to");
    SDL_ShowWindow(screen->window_);
    return screen;
}

std::unique_ptr<Screen> Screen::memory(double scale)
{
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    std::unique_ptr<Screen> screen(new Screen);
    const int width = int(std::lround(Stage::width * scale)), height = int(std::lround(Stage::height * scale));
    screen->surface_ = SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
    if (!screen->surface_) fail("no memory for the picture");
    screen->renderer_ = SDL_CreateSoftwareRenderer(screen->surface_);
    if (!screen->renderer_) fail("no software renderer");
    return screen;
}

Screen::~Screen()
{
    last_.reset();
    forgetTextures(); // SDL_DestroyRenderer() destroys the textures: nothing else may destroy them again
    if (renderer_) SDL_DestroyRenderer(renderer_);
    if (surface_) SDL_FreeSurface(surface_);
    if (window_) SDL_DestroyWindow(window_);
    has_screen = false;
}

void Screen::forgetTextures()
{
    // Only forgets the textures, without destroying them. A picture that is shown again gets a new
    // one from upload().
    for (const auto& [picture, drawing] : uploaded) picture->texture_ = nullptr;
    uploaded.clear();
    redrawAll();
}

void Screen::redrawAll()
{
    // draw() clears this only when the screen isn't hidden, so a request made while the window is
    // minimized waits until it is visible.
    must_redraw = true;
}

void Screen::measure()
{
    int width = 0, height = 0;
    SDL_GetRendererOutputSize(renderer_, &width, &height);
    // The smaller ratio fits the whole stage into the output. The lower limit keeps the scale
    // above zero for an output without area, since toStage() divides by it.
    scale_ = std::max(0.01, std::min(width / Stage::width, height / Stage::height));
    // Centres the stage and starts it on a whole pixel: a spare width of 199 gives a left border
    // of 99.
    corner_ = {std::floor((width - Stage::width * scale_) / 2), std::floor((height - Stage::height * scale_) / 2)};
}

bool Screen::isHidden() const
{
    return window_ && (SDL_GetWindowFlags(window_) & (SDL_WINDOW_HIDDEN | SDL_WINDOW_MINIMIZED)) != 0;
}

bool Screen::draw(DisplayObject& root)
{
    if (isHidden()) return false;
    measure();
    Canvas canvas(scale_);
    canvas.clip({0, 0, Stage::width, Stage::height});
    // Nothing reaches the renderer yet: the canvas only collects pieces, which can be compared
    // with those of the last frame.
    root.draw(canvas, root.placement(), root.alpha);
    // The flag is tested first, so that it is cleared whatever the comparisons would give.
    if (!std::exchange(must_redraw, false) && last_ && last_->scale_ == canvas.scale_ &&
        last_->pieces_ == canvas.pieces_)
        return false;

    SDL_RenderSetClipRect(renderer_, nullptr);
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    SDL_RenderClear(renderer_);
    // Matches the renderer, which has no clip now. show() sets a clip only when it differs from
    // this one.
    clip_ = {};
    // Must come before show(), which marks textures with this number, and freeTextures(), which
    // spares those that carry it.
    ++drawings;
    for (const Canvas::Piece& piece : canvas.pieces_) show(piece);
    SDL_RenderPresent(renderer_);
    last_ = std::move(canvas);
    // Texture memory grows only through uploads, so other frames needn't check it.
    if (std::exchange(has_uploaded_, false)) freeTextures();
    return true;
}

/// Frees textures when they use too much memory, beginning with those that were shown longest ago. Their pictures are
/// drawn again when they are needed.
void Screen::freeTextures() const
{
    constexpr double most_screens = 10; ///< the textures may use the memory of this many full-screen pictures

    const auto pixels = [](const Picture& picture) { return double(picture.pixels_wide_) * picture.pixels_high_; };
    // Counted in pixels of the output. If the textures fill 12 screens, `room` ends at minus 2
    // screens, and hidden ones are freed until it is no longer negative.
    double room = most_screens * Stage::width * Stage::height * scale_ * scale_;
    std::vector<std::pair<int, Picture*>> hidden;
    for (const auto& [picture, drawing] : uploaded) {
        room -= pixels(*picture);
        if (drawing != drawings) hidden.emplace_back(drawing, picture);
    }
    // Pairs are compared by frame number first, so the textures shown longest ago come first.
    std::ranges::sort(hidden);
    for (const auto& [drawing, picture] : hidden) {
        if (room >= 0) return;
        room += pixels(*picture);
        uploaded.erase(picture);
        SDL_DestroyTexture(std::exchange(picture->texture_, nullptr));
    }
}

void Screen::show(const Canvas::Piece& piece)
{
    if (piece.clip != clip_) {
        clip_ = piece.clip;
        // Rounds both edges instead of the width, so that neighbouring clips meet without gap or
        // overlap. At scale 1.5, the clip from 1 to 2 covers pixels 2 to 3, and the one from 2 to
        // 3 covers pixels 3 to 5.
        const int left = int(std::lround(clip_.x * scale_)), top = int(std::lround(clip_.y * scale_));
        const SDL_Rect rect{left + int(corner_.x), top + int(corner_.y),
                            int(std::lround(clip_.right() * scale_)) - left,
                            int(std::lround(clip_.bottom() * scale_)) - top};
        SDL_RenderSetClipRect(renderer_, &rect);
    }
    Picture& picture = *piece.picture;
    // Unlike the clip, the piece is already in output pixels and only needs the corner added.
    const SDL_FRect place{piece.x + float(corner_.x), piece.y + float(corner_.y), piece.width, piece.height};
    const bool is_upright = piece.turn == 0 && !piece.mirrored;
    // fill() reads the colour from the Cairo surface, so the picture must be one that keeps its
    // surface after an upload.
    if (picture.pixels_wide_ == 1 && picture.pixels_high_ == 1 && picture.keep_ && is_upright)
        return fill(piece, place);
    if (!picture.texture_) upload(picture);
    // Without a surface or a new texture, the piece is left out of this frame.
    if (!picture.texture_) return;
    uploaded[&picture] = drawings;

    // An opaque picture can replace what is below it without blending. Turned or mirrored pieces
    // always blend.
    const bool hides_all = picture.is_opaque_ && piece.alpha == 255 && is_upright;
    // SDL stores blend mode and alpha in the texture, so both must be set for each piece: the same
    // picture may appear with different alpha.
    SDL_SetTextureBlendMode(picture.texture_, hides_all ? SDL_BLENDMODE_NONE : SDL_BLENDMODE_BLEND);
    SDL_SetTextureAlphaMod(picture.texture_, piece.alpha);
    const SDL_Rect part{piece.from, 0, piece.columns, picture.pixels_high_};
    // For turned pieces, SDL takes the angle in degrees, and the null centre means the middle of
    // `place`.
    if (is_upright)
        SDL_RenderCopyF(renderer_, picture.texture_, &part, &place);
    else
        SDL_RenderCopyExF(renderer_, picture.texture_, &part, &place, piece.turn, nullptr,
                          piece.mirrored ? SDL_FLIP_HORIZONTAL : SDL_FLIP_NONE);
}

/// Shows a picture that has only one pixel: fills the area with its colour, without a texture.
void Screen::fill(const Canvas::Piece& piece, const SDL_FRect& place)
{
    Uint32 pixel = 0;
    // The renderer's drawing colour needs straight alpha, like the textures.
    unmultiply(reinterpret_cast<const Uint32*>(cairo_image_surface_get_data(piece.picture->surface_)), &pixel, 1);
    SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
    // Multiplies the alpha of pixel and piece: 128 and 128 give 128 * 128 / 255 = 64.
    SDL_SetRenderDrawColor(renderer_, Uint8(pixel >> 16), Uint8(pixel >> 8), Uint8(pixel),
                           Uint8((pixel >> 24) * piece.alpha / 255));
    // SDL's software renderer cuts off fractions, which would leave a bright line at the edge.
    const float left = std::round(place.x), top = std::round(place.y);
    const SDL_FRect whole{left, top, std::round(place.x + place.w) - left, std::round(place.y + place.h) - top};
    SDL_RenderFillRectF(renderer_, &whole);
}

void Screen::upload(Picture& picture)
{
    if (!picture.surface_) return; // the picture is lost; its owner draws it again for the next frame
    const int width = picture.pixels_wide_, height = picture.pixels_high_;
    picture.texture_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, width, height);
    if (!picture.texture_) return;
    // Tells draw() to check the texture memory after this frame.
    has_uploaded_ = true;

    // Cairo requires a flush before its pixels are read directly.
    cairo_surface_flush(picture.surface_);
    const unsigned char* data = cairo_image_surface_get_data(picture.surface_);
    const int stride = cairo_image_surface_get_stride(picture.surface_);
    // A picture 1000 pixels wide and 40 high is sent in steps of 16, 16 and 8 rows. The lower
    // limit keeps one row per step for widths above 16384.
    const int rows = std::clamp(16'384 / width, 1, height); // rows per step; they must fit into the processor's cache
    std::vector<Uint32> pixels(std::size_t(width) * rows);
    picture.is_opaque_ = true;
    for (int y = 0; y < height; y += rows) {
        const SDL_Rect part{0, y, width, std::min(rows, height - y)};
        // Rows are converted one at a time because Cairo's rows may have padding, while the buffer
        // has none. The &= still calls unmultiply() after a translucent row; && would skip the
        // conversion of the rest.
        for (int row = 0; row < part.h; ++row)
            picture.is_opaque_ &= unmultiply(reinterpret_cast<const Uint32*>(data + std::ptrdiff_t(y + row) * stride),
                                             &pixels[std::size_t(row) * width], width);
        SDL_UpdateTexture(picture.texture_, &part, pixels.data(), width * 4);
    }
    // The texture now holds the pixels, so a picture that needn't keep its surface gives the
    // memory back. If its texture is lost later, it can't be uploaded from here again.
    if (picture.keep_) return;
    cairo_surface_destroy(picture.surface_);
    picture.surface_ = nullptr;
}

double Screen::density() const
{
    // A picture in memory has no window units, so one unit is one pixel.
    if (!window_) return 1;
    int window_width = 1, pixels = 1;
    SDL_GetWindowSize(window_, &window_width, nullptr);
    SDL_GetRendererOutputSize(renderer_, &pixels, nullptr);
    // On a high-density display, an output 2000 pixels wide for a window of 1000 units gives 2.
    return double(pixels) / std::max(1, window_width);
}

Point Screen::toStage(double window_x, double window_y) const
{
    const double density = this->density();
    // Window units become output pixels first, then the border is removed. With density 2, corner
    // 100 and scale 2, the window's 150 becomes (300 - 100) / 2 = 100 on the stage.
    return {(window_x * density - corner_.x) / scale_, (window_y * density - corner_.y) / scale_};
}

Rect Screen::fromStage(const Rect& stage) const
{
    // The reverse of toStage(): with the same numbers, the scale is 1, and 100 on the stage
    // becomes 100 + 100 / 2 = 150.
    const double density = this->density(), scale = scale_ / density;
    return {stage.x * scale + corner_.x / density, stage.y * scale + corner_.y / density, stage.width * scale,
            stage.height * scale};
}

void Screen::savePng(const std::string& file) const
{
    if (!surface_) fail("a window can't be saved");
    // Cairo borrows the pixels of the SDL surface without copying them. RGB24 has the same layout
    // as ARGB8888 but ignores the alpha byte, so the file is opaque.
    cairo_surface_t* picture = cairo_image_surface_create_for_data(
        static_cast<unsigned char*>(surface_->pixels), CAIRO_FORMAT_RGB24, surface_->w, surface_->h, surface_->pitch);
    // The result is kept until after the Cairo surface is released, so a failed write releases it
    // too.
    const cairo_status_t result = cairo_surface_write_to_png(picture, file.c_str());
    cairo_surface_destroy(picture);
    if (result != CAIRO_STATUS_SUCCESS) fail(file + " can't be written");
}
