#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "platform/Geometry.h"

typedef struct _cairo_surface cairo_surface_t;
struct SDL_Texture;

/// Pixels on their way to the screen, drawn once with Cairo and uploaded when they are first shown.
class Picture {
public:
    /// Takes the surface over (32 bits with premultiplied alpha). `scale` is how many pixels make one unit of the
    /// design. `keep` holds on to the pixels after the upload, for pictures that can't be drawn again.
    Picture(cairo_surface_t* surface, double scale, bool keep = false);
    ~Picture();
    Picture(const Picture&) = delete;
    Picture& operator=(const Picture&) = delete;

    /// A PNG or JPEG file, one pixel to the unit; null when it can't be decoded.
    static std::shared_ptr<Picture> decode(std::string_view file);

    /// The same pixels, to be changed without harm to this one. Only for pictures that keep theirs.
    std::shared_ptr<Picture> copy() const;

    /// Changes the colours, given from 0 to 255; only before the picture is first shown.
    void changePixels(const std::function<void(int& red, int& green, int& blue)>& change);

    /// What lies between sides of so many pixels is shown as often as the place has room for.
    void repeatBetween(int sides) { sides_ = sides; }

    double width() const { return pixels_wide_ / scale_; } ///< in design units
    double height() const { return pixels_high_ / scale_; }
    bool lost() const; ///< the graphics card has forgotten it and the pixels are gone: draw it again
    cairo_surface_t* surface() const { return surface_; }

private:
    friend class Canvas;
    friend class Screen;

    cairo_surface_t* surface_;
    SDL_Texture* texture_ = nullptr;
    int generation_ = 0; ///< of the screen that the texture belongs to
    int pixels_wide_, pixels_high_;
    double scale_;
    bool keep_;
    int sides_ = 0; ///< 0: the picture is stretched to its place
};

/// Collects what one picture of the screen is made of.
class Canvas {
public:
    explicit Canvas(double scale) : scale_(scale) {}

    double scale() const { return scale_; } ///< pixels of the screen to one unit of the design

    /// Shows the picture in `place`, given in the coordinates that `to_stage` leads from.
    void show(const std::shared_ptr<Picture>& picture, const Rect& place, const Transform& to_stage, double alpha);

    /// What follows is seen only inside the rectangle of the design; returns what held before.
    Rect clip(const Rect& stage);
    void unclip(const Rect& before) { clip_ = before; }
    const Rect& clipped() const { return clip_; }

private:
    friend class Screen;

    /// Shows some of the picture's columns.
    void showPart(const std::shared_ptr<Picture>& picture, int from, int columns, const Rect& place,
                  const Transform& to_stage, double alpha);

    struct Piece {
        std::shared_ptr<Picture> picture;
        int from = 0, columns = 0;                 ///< of its pixels
        float x = 0, y = 0, width = 0, height = 0; ///< in pixels of the screen, from the design's corner
        float turn = 0;
        bool mirrored = false;
        std::uint8_t alpha = 255;
        Rect clip;

        bool operator==(const Piece&) const = default;
    };

    std::vector<Piece> pieces_;
    Rect clip_{-1e6, -1e6, 2e6, 2e6};
    double scale_;
};
