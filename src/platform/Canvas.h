#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "platform/Geometry.h"

typedef struct _cairo_surface cairo_surface_t;
struct SDL_Texture;

/// A picture, drawn with Cairo and uploaded to the graphics card when it is first shown.
class Picture {
public:
    /// Takes ownership of the surface, which must have 32 bits with premultiplied alpha. `scale` is the number of
    /// pixels per unit of the stage. `keep` keeps the pixels after the upload, for pictures that can't be drawn again.
    Picture(cairo_surface_t* surface, double scale, bool keep = false);
    ~Picture();
    Picture(const Picture&) = delete;
    Picture& operator=(const Picture&) = delete;

    /// Decodes a PNG or JPEG file. A file of 80 x 60 pixels becomes a picture of 80 x 60 units of the stage. Returns
    /// null if the file can't be decoded.
    static std::shared_ptr<Picture> decode(std::string_view file);

    /// Returns an independent copy. Only for pictures that were constructed with `keep` = true.
    std::shared_ptr<Picture> copy() const;

    /// Changes the colour of each pixel; the values range from 0 to 255. Must be called before the picture is first
    /// shown.
    void changePixels(const std::function<void(int& red, int& green, int& blue)>& change);

    /// Repeats the middle of the picture to fill its place, instead of stretching it. `sides` is the width in pixels of
    /// the left and the right side, which are shown once.
    void repeatBetween(int sides) { sides_ = sides; }

    double width() const { return pixels_wide_ / scale_; } ///< in units of the stage
    double height() const { return pixels_high_ / scale_; }
    /// Returns whether the picture must be drawn again, because both its pixels and its texture are gone.
    bool lost() const { return !surface_ && !texture_; }
    cairo_surface_t* surface() const { return surface_; }

private:
    friend class Canvas;
    friend class Screen;

    cairo_surface_t* surface_;       ///< null after the upload, unless `keep_` is set
    SDL_Texture* texture_ = nullptr; ///< null until the picture is first shown, and after the texture was lost
    int pixels_wide_, pixels_high_;
    double scale_;
    bool keep_;
    bool is_opaque_ = false; ///< whether no pixel is transparent; known after the upload
    int sides_ = 0;          ///< the argument of `repeatBetween()`; 0 if that function wasn't called
};

/// Collects the pictures that are shown on the stage, an area of 1280 x 720 units that is scaled to the window.
class Canvas {
public:
    explicit Canvas(double scale) : scale_(scale) {}

    double scale() const { return scale_; } ///< screen pixels per unit of the stage

    /// Adds a picture. `to_stage` converts the coordinates of `place` to those of the stage.
    void show(const std::shared_ptr<Picture>& picture, const Rect& place, const Transform& to_stage, double alpha);

    /// Clips the following pictures to a rectangle of the stage. Returns the previous clipping, for `unclip()`.
    Rect clip(const Rect& stage);
    void unclip(const Rect& before) { clip_ = before; }
    const Rect& clipped() const { return clip_; }

private:
    friend class Screen;

    /// Adds a part of a picture: `columns` columns of pixels, beginning with the column `from`.
    void showPart(const std::shared_ptr<Picture>& picture, int from, int columns, const Rect& place,
                  const Transform& to_stage, double alpha);

    struct Piece {
        std::shared_ptr<Picture> picture;
        int from = 0, columns = 0;                 ///< the first column of pixels to show, and the number of columns
        float x = 0, y = 0, width = 0, height = 0; ///< in screen pixels, from the top left corner of the stage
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
