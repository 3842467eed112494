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

/// Shows the display tree in a window, or draws it into memory for screenshots and tests. A window scales the stage of
/// 1280 x 720 units to fit, and adds borders. Draws only if something has changed. Only one screen can exist at a time,
/// because the textures of all pictures belong to it.
class Screen {
public:
    /// Opens a window. Throws a std::runtime_error with the reason if that fails.
    static std::unique_ptr<Screen> window(const std::string& title, int width, int height);

    /// Creates a screen that draws into memory, with `scale` pixels per unit of the stage. For screenshots and tests.
    static std::unique_ptr<Screen> memory(double scale);

    ~Screen();

    /// Draws the tree if it has changed since the last time. Returns whether it was drawn.
    bool draw(DisplayObject& root);

    /// Makes the next `draw()` draw even if the tree hasn't changed. Called when the window was uncovered.
    static void redrawAll();

    /// Forgets all textures, after the graphics card has lost them. The next `draw()` uploads or draws all pictures
    /// again.
    static void forgetTextures();

    Point toStage(double window_x, double window_y) const;
    Rect fromStage(const Rect& stage) const;
    /// Saves a screenshot. Only for screens created by `memory()`. Throws if the file can't be written.
    void savePng(const std::string& file) const;

private:
    friend class Picture;

    Screen();
    bool isHidden() const; ///< whether the window is hidden or minimized
    void measure();
    double density() const; ///< pixels per unit of the window's coordinates
    void upload(Picture& picture);
    void show(const Canvas::Piece& piece);
    void fill(const Canvas::Piece& piece, const SDL_FRect& place);
    void freeTextures() const;

    SDL_Window* window_ = nullptr;
    SDL_Surface* surface_ = nullptr;
    SDL_Renderer* renderer_ = nullptr;
    double scale_ = 1; ///< pixels per unit of the stage
    Point corner_;     ///< position of the top left corner of the stage in the window, in pixels
    Rect clip_;        ///< the clipping area that the renderer uses now
    std::optional<Canvas> last_;
    bool has_uploaded_ = false;
};
