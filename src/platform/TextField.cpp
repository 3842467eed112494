/*
 * Draws a text by way of two caches: a layout, made on first use from the source, font, look and
 * size, and a picture rendered from that layout. Setters discard just what they make stale, and
 * `draw` rebuilds what is missing. Position, scrolling and clipping are applied when the picture
 * is shown, so they need no new layout. A text too large for one picture is rendered only around
 * its visible part.
 */
#include "platform/TextField.h"

#include <glib.h>

#include "platform/Canvas.h"
#include "platform/Stage.h"
#include "platform/TextLayout.h"
#include "platform/sharpness.h"

namespace {

constexpr double largest_picture = 2048; ///< greatest width and height of a text that is drawn as one picture
constexpr double beyond = 300;           ///< margin that is drawn around the visible part of a larger text

long layout_count = 0;

bool isTooLarge(const Rect& ink)
{
    return ink.width > largest_picture || ink.height > largest_picture;
}

/// Returns the text as valid UTF-8. A server may have cut a name in the middle of a letter, and GLib's functions would
/// read beyond the end of such a text.
std::string valid(const std::string& text)
{
    // GLib allocates the result, so `g_free` has to release it; the return copies the letters
    // first.
    const std::unique_ptr<char, decltype(&g_free)> letters(g_utf8_make_valid(text.data(), gssize(text.size())),
                                                           &g_free);
    return letters.get();
}

} // namespace

long TextField::layouts()
{
    return layout_count;
}

TextField::TextField(double width, double height, TextLook look)
    : look_(std::move(look)), width_(width), height_(height)
{
}

TextField::~TextField() = default;

void TextField::setSource(std::string_view source, bool is_markup)
{
    if (source == source_ && is_markup == is_markup_) return;
    source_ = valid(std::string(source));
    is_markup_ = is_markup;
    changed();
}

void TextField::setFormat(const TextFormat& format)
{
    if (format.font.empty() || format.font == font_) return;
    font_ = format.font;
    changed();
}

void TextField::setColor(std::uint32_t color)
{
    if (color == look_.color) return;
    look_.color = color;
    // The layout doesn't depend on this colour, which is passed in when it is drawn.
    picture_.reset();
}

void TextField::changed()
{
    layout_.reset();
    picture_.reset();
}

TextField::Layout& TextField::layout() const
{
    if (!layout_) {
        // One star for each byte, not each letter, keeps byte positions in the layout equal to
        // those in `source_`: "é" shows two stars.
        const Markup content = is_markup_   ? Markup::parse(source_)
                               : is_secret_ ? Markup{std::string(source_.size(), '*'), {}}
                                            : Markup{source_, {}};
        layout_ = std::make_unique<Layout>(content, look_, font_, width_, height_);
        ++layout_count;
    }
    return *layout_;
}

const std::string& TextField::text() const
{
    return is_markup_ ? layout().text : source_;
}
double TextField::textWidth() const
{
    return source_.empty() ? 0 : layout().width;
}
double TextField::textHeight() const
{
    return source_.empty() ? 0 : layout().height;
}
int TextField::lines() const
{
    return source_.empty() ? 0 : layout().lines;
}

TextField::Fit TextField::fit() const
{
    if (source_.empty()) return {};
    const Layout& letters = layout();
    // The worse direction counts: a text 300 wide in a field of 200 gives 1.5. A growing field
    // can't be too low.
    const double wide = letters.width / width_, high = grows_ ? 0 : letters.room() / height_;
    return {letters.scale, std::max(wide, high), letters.breaksWord(), letters.isCut(), letters.unknown()};
}

Rect TextField::bounds() const
{
    return {0, 0, width_, grows_ ? textHeight() : height_};
}

void TextField::setWidth(double width)
{
    if (width == width_) return;
    width_ = width;
    changed();
}

void TextField::setHeight(double height)
{
    if (height == height_) return;
    height_ = height;
    // The layout uses the field's height only to shrink a text, so other texts keep theirs.
    if (look_.fit) changed();
}

Point TextField::textCorner() const
{
    const Layout& letters = layout();
    Point corner{letters.indent - scrolled_.x, -scrolled_.y};
    // Wrapped lines are aligned within the layout itself.
    if (!look_.wrap && look_.align != TextLook::Align::Left) {
        // Without clipping, a centred text of 260 in a field of 200 has a room of -60 and starts
        // at -30, so it overhangs evenly. With clipping, it starts at the left edge, and
        // `scrolled_` selects the part to show.
        const double room = clips_ ? std::max(0.0, width_ - letters.width) : width_ - letters.width;
        corner.x += look_.align == TextLook::Align::Center ? room / 2 : room;
    }
    if (look_.middle && !grows_) corner.y += (height_ - letters.height) / 2 - letters.lift;
    return corner;
}

/// Returns the visible part of a text that is too large for one picture, measured from the top left corner of the text.
/// For other texts, the result is empty.
Rect TextField::seenPart(const Canvas& canvas, const Transform& to_stage, Point corner) const
{
    if (!isTooLarge(layout().ink())) return {};
    const Rect window = canvas.clipped().cut({0, 0, Stage::width, Stage::height});
    // Going back through the transform gives the window in the field's own coordinates, which
    // `corner` then makes relative to the text.
    const Rect own = to_stage.inverse().around(window);
    return Rect{own.x - corner.x, own.y - corner.y, own.width, own.height}.cut(layout().ink());
}

void TextField::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    if (source_.empty()) return;
    const Point corner = textCorner();
    const Rect seen = seenPart(canvas, to_stage, corner);
    const double scale = sharpness(canvas, to_stage);
    const bool is_drawn = picture_ && !picture_->lost() && picture_scale_ == scale;
    // A large text is drawn again only when its visible part leaves the picture. If 0 to 720 was
    // visible, the picture reaches down to 1020: scrolling by 200 needs up to 920 and reuses it,
    // scrolling by 400 needs 1120 and doesn't.
    if (!is_drawn || (!seen.empty() && seen.cut(ink_) != seen)) {
        ink_ = layout().ink();
        if (isTooLarge(ink_))
            ink_ = ink_.cut({seen.x - beyond, seen.y - beyond, seen.width + 2 * beyond, seen.height + 2 * beyond});
        if (ink_.empty()) return;
        picture_scale_ = scale;
        cairo_surface_t* surface =
            cairo_image_surface_create(CAIRO_FORMAT_ARGB32, int(std::ceil(ink_.width * picture_scale_)) + 1,
                                       int(std::ceil(ink_.height * picture_scale_)) + 1);
        cairo_t* cairo = cairo_create(surface);
        cairo_scale(cairo, picture_scale_, picture_scale_);
        // Puts the top left corner of the ink at pixel 0. This follows the scaling, so the offset
        // is in units of the text, not in pixels.
        cairo_translate(cairo, -ink_.x, -ink_.y);
        layout().draw(cairo, look_.color);
        cairo_destroy(cairo);
        picture_ = std::make_shared<Picture>(surface, picture_scale_);
    }
    // The canvas is shared, so its former clip is restored after the picture is shown.
    const Rect before = canvas.clipped();
    if (clips_) canvas.clip(to_stage.around(bounds()));
    canvas.show(picture_, {corner.x + ink_.x, corner.y + ink_.y, picture_->width(), picture_->height()}, to_stage,
                alpha);
    canvas.unclip(before);
}
