/*
 * Paints a theme drawing onto a larger transparent surface and searches the margin for pixels that
 * lie outside the drawing's box. Each side is followed outwards line by line until a line is
 * empty. Drawings that fill almost their whole box, and sides crossed along more than half their
 * length, count as intended cuts.
 */
#include "Cuts.h"

#include <cairo.h>

#include "platform/Stage.h"
#include "platform/Theme.h"

std::string cutSides(const std::string& look)
{
    constexpr int around = 40; // how many pixels beyond each side of the drawing's box to check
    constexpr int noticed = 2; // pixels closer to the box than this are ignored: they may be soft edges
    // A drawing that fills at least this share of its box is taken for a background, whose edges
    // may run over.
    constexpr double ground = 0.95;
    const Point size = Theme::size(look);
    const int wide = int(size.x), high = int(size.y);
    if (wide == 0 || wide >= Stage::width) return ""; // the drawing has no fixed size, or is as wide as the screen

    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, wide + 2 * around, high + 2 * around);
    cairo_t* cairo = cairo_create(surface);
    // Moves the box's corner away from the surface's corner, so that coordinates from -40 on still
    // hit a pixel.
    cairo_translate(cairo, around, around);
    Theme::draw(look, cairo, size.x, size.y);
    cairo_destroy(cairo);
    // Cairo requires a flush before the pixels are read directly.
    cairo_surface_flush(surface);
    const auto isSeen = [&, pixels = cairo_image_surface_get_data(surface),
                         row = cairo_image_surface_get_stride(surface)](int x, int y) {
        // The fourth byte of an ARGB32 pixel is its alpha on little-endian machines. A pixel
        // counts as seen if it is at least half opaque.
        return pixels[(y + around) * row + 4 * (x + around) + 3] > 127;
    };

    int filled = 0;
    for (int y = 0; y < high; ++y)
        for (int x = 0; x < wide; ++x) filled += isSeen(x, y);
    std::string cut;
    const auto lookBeyond = [&](const char* side, int length, const auto& isSeenAt) {
        // Counts the seen pixels on a line parallel to the side. Depth 0 is the last line inside
        // the box and depth 1 the first one outside.
        const auto crossing = [&](int depth) {
            int count = 0;
            for (int along = 0; along < length; ++along) count += isSeenAt(along, depth);
            return count;
        };
        int depth = noticed;
        // On a side 200 pixels long, 1 to 100 seen pixels at depth 2 are reported as a cut; more
        // are taken for a shape that is meant to continue.
        if (crossing(depth) == 0 || crossing(depth) > length / 2) return;
        while (depth < around && crossing(depth + 1) > 0) ++depth;
        // The depth is that of the last line before an empty one, or 40 at most, so a detached
        // part further out isn't included.
        cut += (cut.empty() ? "" : ", ") + std::string(side) + " " + std::to_string(depth);
    };
    if (filled < ground * wide * high) {
        lookBeyond("left", high, [&](int along, int depth) { return isSeen(-depth, along); });
        lookBeyond("right", high, [&](int along, int depth) { return isSeen(wide - 1 + depth, along); });
        lookBeyond("top", wide, [&](int along, int depth) { return isSeen(along, -depth); });
        lookBeyond("bottom", wide, [&](int along, int depth) { return isSeen(along, high - 1 + depth); });
    }
    cairo_surface_destroy(surface);
    return cut;
}
