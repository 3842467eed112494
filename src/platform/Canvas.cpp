/*
 * Prepares the pixels of pictures and turns requests to show them into a list of pieces in screen
 * pixels. `Canvas::show()` splits a picture with repeated columns into strips and passes each to
 * `showPart()`, which converts the place, snaps it to pixels and appends a piece. The clipping in
 * force at that moment is stored in the piece, so later calls of `clip()` don't affect it.
 */
#include "platform/Canvas.h"

#include <cairo.h>

Picture::Picture(cairo_surface_t* surface, double scale, bool keep)
    : surface_(surface), pixels_wide_(cairo_image_surface_get_width(surface)),
      pixels_high_(cairo_image_surface_get_height(surface)), scale_(scale), keep_(keep)
{
}

std::shared_ptr<Picture> Picture::copy() const
{
    cairo_surface_t* pixels = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, pixels_wide_, pixels_high_);
    cairo_t* cairo = cairo_create(pixels);
    cairo_set_operator(cairo, CAIRO_OPERATOR_SOURCE);
    cairo_set_source_surface(cairo, surface_, 0, 0);
    cairo_paint(cairo);
    cairo_destroy(cairo);
    // The copy keeps its pixels, too, so that it can be copied in turn.
    return std::make_shared<Picture>(pixels, scale_, true);
}

void Picture::changePixels(const std::function<void(int& red, int& green, int& blue)>& change)
{
    // Cairo requires a flush before its pixels are accessed directly, and
    // `cairo_surface_mark_dirty()` after they were changed.
    cairo_surface_flush(surface_);
    for (int y = 0; y < pixels_high_; ++y) {
        auto* row = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface_) +
                                                     y * cairo_image_surface_get_stride(surface_));
        for (int x = 0; x < pixels_wide_; ++x) {
            const std::uint32_t pixel = row[x], alpha = pixel >> 24;
            // A transparent pixel has no colour to recover, and the division below would fail.
            if (alpha == 0) continue;
            int colors[3];
            // Undoes the premultiplication, rounded: a stored 64 with alpha 128 becomes (64 * 255
            // + 64) / 128 = 128. The way back gives (128 * 128 + 127) / 255 = 64 again.
            for (int i = 0; i < 3; ++i) colors[i] = int(((pixel >> (16 - 8 * i) & 255) * 255 + alpha / 2) / alpha);
            change(colors[0], colors[1], colors[2]);
            row[x] = alpha << 24;
            for (int i = 0; i < 3; ++i)
                row[x] |= (std::uint32_t(std::clamp(colors[i], 0, 255)) * alpha + 127) / 255 << (16 - 8 * i);
        }
    }
    cairo_surface_mark_dirty(surface_);
}

void Canvas::show(const std::shared_ptr<Picture>& picture, const Rect& place, const Transform& to_stage, double alpha)
{
    if (!picture || place.empty() || alpha <= 0) return;
    const int sides = picture->sides_, wide = picture->pixels_wide_;
    if (sides == 0) return showPart(picture, 0, wide, place, to_stage, alpha);

    int shown = 0;
    const auto goOn = [&](int from, int columns) {
        const double pixel = 1 / picture->scale_;
        showPart(picture, from, columns, {place.x + shown * pixel, place.y, columns * pixel, place.height}, to_stage,
                 alpha);
        shown += columns;
    };
    // The number of columns to fill between the sides. With a place 100 units wide, scale 2 and
    // sides of 20, it is 160; a picture of 100 columns fills them with strips of 60, 60 and 40.
    // The picture must be wider than both sides together, because each strip moves `shown`
    // forward.
    const int middle = int(std::lround(place.width * picture->scale_)) - 2 * sides;
    goOn(0, sides);
    while (shown < sides + middle) goOn(sides, std::min(wide - 2 * sides, sides + middle - shown));
    goOn(wide - sides, sides);
}

void Canvas::showPart(const std::shared_ptr<Picture>& picture, int from, int columns, const Rect& place,
                      const Transform& to_stage, double alpha)
{
    const Rect on_stage = to_stage.around(place);
    if (on_stage.cut(clip_).empty()) return;

    Piece piece{picture, from, columns};
    piece.clip = clip_;
    piece.alpha = std::uint8_t(std::lround(std::min(alpha, 1.0) * 255));
    piece.mirrored = to_stage.a * to_stage.d - to_stage.b * to_stage.c < 0;
    // A negative determinant means a reflection, which is kept apart from the angle. For a = -1, d
    // = 1, the sign makes the turn 0 instead of 180, so a flipped picture can still be aligned to
    // pixels.
    const double side = piece.mirrored ? -1 : 1;
    piece.turn = float(std::atan2(side * to_stage.b, side * to_stage.a) * 180 / M_PI);

    const double wide = std::hypot(to_stage.a, to_stage.b) * place.width * scale_;
    const double high = std::hypot(to_stage.c, to_stage.d) * place.height * scale_;
    const Point middle = to_stage.apply({place.x + place.width / 2, place.y + place.height / 2});
    const double left = middle.x * scale_ - wide / 2, top = middle.y * scale_ - high / 2;
    // A picture that was drawn for this size is aligned to the screen's pixels, which keeps it sharp. Parts of a
    // picture are aligned, too, so that no gap appears between them.
    const auto meet = [](double edge) { return std::floor(edge + 0.5001); };
    const bool drawn_for_it =
        std::abs(wide - columns) < 1 && std::abs(high - picture->pixels_high_) < 1 && piece.turn == 0;
    const bool has_neighbours = columns < picture->pixels_wide_ && piece.turn == 0;
    piece.x = float(drawn_for_it || has_neighbours ? meet(left) : left);
    piece.y = float(drawn_for_it ? meet(top) : top);
    // The width is the distance between two rounded edges, not a rounded width. With left 10.4 and
    // wide 20.3, the part covers 10 to 31, and its neighbour, which begins at 30.7, starts at 31
    // as well.
    piece.width = float(drawn_for_it ? columns : has_neighbours ? meet(left + wide) - meet(left) : wide);
    piece.height = float(drawn_for_it ? picture->pixels_high_ : high);
    pieces_.push_back(std::move(piece));
}

Rect Canvas::clip(const Rect& stage)
{
    // The new clipping is cut with the old one, so nested clippings can only shrink. They must be
    // undone in reverse order.
    const Rect before = clip_;
    clip_ = before.cut(stage);
    return before;
}
