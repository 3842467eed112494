#pragma once

#include <memory>
#include <optional>
#include <string>

#include "platform/Canvas.h"
#include "platform/Geometry.h"

class DisplayObject;
struct SDL_FRect;
struct SDL_Renderer;
struct SDL_Surface;
struct SDL_Window;

/// Where the display tree is seen: a window that scales the design to fit, with borders, or a picture in memory. Draws
/// only what differs from the last time.
class Screen {
public:
    /// A window; throws a std::runtime_error that says what is missing.
    static std::unique_ptr<Screen> window(const std::string& title, int width, int height);

    /// Pixels in memory, for pictures and tests; `scale` pixels to one unit of the design.
    static std::unique_ptr<Screen> memory(double scale);

    ~Screen();

    /// Draws the tree when it looks different from last time; answers whether it did.
    bool draw(DisplayObject& root);

    /// The next drawing happens whatever it looks like: the window was uncovered, resized or resumed.
    static void redrawAll();

    /// The graphics card has lost its textures: all pictures are uploaded or drawn again.
    static void forgetTextures();

    Point toStage(double window_x, double window_y) const;
    Rect fromStage(const Rect& stage) const;
    void savePng(const std::string& file) const; ///< throws when the file can't be written

private:
    friend class Picture;

    Screen() = default;
    bool isHidden() const; ///< nobody sees what would be drawn
    void measure();
    double density() const; ///< pixels to one unit of the window's own coordinates
    void upload(Picture& picture);
    void show(const Canvas::Piece& piece);
    void fill(const Canvas::Piece& piece, const SDL_FRect& place);
    void makeRoom() const;

    SDL_Window* window_ = nullptr;
    SDL_Surface* surface_ = nullptr;
    SDL_Renderer* renderer_ = nullptr;
    double scale_ = 1; ///< pixels of the output to one unit of the design
    Point corner_;     ///< of the design in the output
    Rect clip_;        ///< as set in the renderer
    std::optional<Canvas> last_;
    int drawing_ = 0; ///< the redrawing that was asked for last
    bool has_uploaded_ = false;
};
