/*
 * Draws pictures that are described as trees of nodes, using cairo. A node is a group of further
 * layers, a reference to another drawing of the theme, or a shape. A shape is first traced as the
 * current path of the cairo context and then painted from that path: fill, children and outline,
 * or a blurred version instead, with grain on top. The current path is the state these steps
 * share, so each painting step has to leave it as it found it, until `paint()` clears it for the
 * next layer. Input that can't be understood is reported through the node's `fail()`.
 */
#include "platform/Drawing.h"

#include <charconv>
#include <cstring>
#include <map>
#include <random>
#include <sstream>

#include "platform/Theme.h"

namespace {

// Adds four quarter circles, clockwise from the top right corner; cairo joins them with straight
// lines. The radius is limited to half of the shorter side, so a box of 40 by 10 with radius 8
// gets radius 5.
void roundedRect(cairo_t* cairo, const Rect& r, double radius)
{
    radius = std::max(0.0, std::min({radius, r.width / 2, r.height / 2}));
    cairo_new_sub_path(cairo);
    cairo_arc(cairo, r.right() - radius, r.y + radius, radius, -M_PI / 2, 0);
    cairo_arc(cairo, r.right() - radius, r.bottom() - radius, radius, 0, M_PI / 2);
    cairo_arc(cairo, r.x + radius, r.bottom() - radius, radius, M_PI / 2, M_PI);
    cairo_arc(cairo, r.x + radius, r.y + radius, radius, M_PI, 3 * M_PI / 2);
    cairo_close_path(cairo);
}

/// Blurs the rows or columns of an alpha mask with one pass of a moving average.
void smooth(unsigned char* data, int count, int lines, int step, int line_step, int radius)
{
    // The results overwrite the input, so the averages are taken from a copy of the line.
    std::vector<unsigned char> row(static_cast<std::size_t>(count));
    // Multiplying by a 16-bit fraction replaces a division per pixel. The added 1 keeps full
    // opacity intact: for radius 1, `share` is 21846, and 765 * 21846 >> 16 is 255, while 21845
    // would give 254.
    const unsigned share = (1u << 16) / unsigned(2 * radius + 1) + 1;
    for (int line = 0; line < lines; ++line) {
        unsigned char* at = data + std::ptrdiff_t(line) * line_step;
        for (int i = 0; i < count; ++i) row[i] = at[std::ptrdiff_t(i) * step];
        int sum = 0;
        // The window starts before the line, so that its right half is already summed up when the
        // first pixel is written. Places outside the line count as 0, which is why the caller
        // leaves an empty margin around the shape.
        for (int i = -radius; i < count; ++i) {
            if (i + radius < count) sum += row[i + radius];
            if (i - radius - 1 >= 0) sum -= row[i - radius - 1];
            if (i >= 0) at[std::ptrdiff_t(i) * step] = static_cast<unsigned char>(unsigned(sum) * share >> 16);
        }
    }
}

// Returns the clipping area in the coordinates of the current transformation, so it can be
// compared directly with paths and places given in the same coordinates.
Rect clipOf(cairo_t* cairo)
{
    double left, top, right, bottom;
    cairo_clip_extents(cairo, &left, &top, &right, &bottom);
    return {left, top, right - left, bottom - top};
}

/// While this object exists, the current path contains only the pieces inside the clipping area. This saves time when
/// only a small part of a large drawing is drawn.
class SeenPath {
public:
    SeenPath(cairo_t* cairo, double line) : cairo_(cairo)
    {
        const Rect clip = clipOf(cairo);
        double left, top, right, bottom;
        cairo_path_extents(cairo, &left, &top, &right, &bottom);
        // A path that lies completely inside the clipping area is left alone. `whole_` then stays
        // null, and the destructor has nothing to restore.
        if (Rect{left, top, right - left, bottom - top}.cut(clip) == Rect{left, top, right - left, bottom - top})
            return;

        // The copy is in user coordinates, so the transformation must be the same again when the
        // destructor puts the path back.
        whole_ = cairo_copy_path(cairo);
        cairo_new_path(cairo);
        const cairo_path_data_t* data = whole_->data;
        // Each round handles one piece, from a "move to" up to the next one. A piece is kept or
        // dropped as a whole, never cut, so the visible shapes don't change.
        for (int start = 0, end = 0; start < whole_->num_data; start = end) {
            left = top = 1e9, right = bottom = -1e9;
            do {
                // The length includes the header itself, so the points start at 1, and closing a
                // path has none. The control points of a curve are included too: the curve never
                // leaves the area they span, so the box can be too large, but not too small.
                for (int i = 1; i < data[end].header.length; ++i) {
                    const auto& point = data[end + i].point;
                    left = std::min(left, point.x - line), right = std::max(right, point.x + line);
                    top = std::min(top, point.y - line), bottom = std::max(bottom, point.y + line);
                }
                end += data[end].header.length;
            } while (end < whole_->num_data && data[end].header.type != CAIRO_PATH_MOVE_TO);
            if (Rect{left, top, right - left, bottom - top}.cut(clip).empty()) continue;
            // This is only a view into the data of `whole_`, so it must not be destroyed on its
            // own.
            cairo_path_t piece{CAIRO_STATUS_SUCCESS, whole_->data + start, end - start};
            cairo_append_path(cairo, &piece);
        }
    }
    ~SeenPath()
    {
        if (!whole_) return;
        cairo_new_path(cairo_);
        cairo_append_path(cairo_, whole_);
        cairo_path_destroy(whole_);
    }
    SeenPath(const SeenPath&) = delete;
    SeenPath& operator=(const SeenPath&) = delete;

private:
    cairo_t* cairo_;
    cairo_path_t* whole_ = nullptr;
};

// Returns a tile of noise, made once for each strength and then kept. The cache owns the surface,
// so callers must not destroy it. The strength may be at most 1, because `depth` has to fit into
// one byte.
cairo_surface_t* grainSurface(double strength)
{
    constexpr int side = 128;
    static std::map<double, cairo_surface_t*> made;
    cairo_surface_t*& surface = made[strength];
    if (surface) return surface;
    surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, side, side);
    auto* pixels = reinterpret_cast<std::uint32_t*>(cairo_image_surface_get_data(surface));
    std::minstd_rand random(7); // a fixed seed: the same grain on every computer
    for (int i = 0; i < side * side; ++i) {
        const auto depth = std::uint32_t(std::lround(double(random() % 256) * strength));
        // The format expects colours already multiplied by their opacity. A depth of 50 gives
        // 0x32000000 for black or 0x32323232 for white, both with the opacity 50 of 255.
        pixels[i] = random() % 2 ? depth << 24 : depth * 0x01010101u; // black or white, with random opacity
    }
    cairo_surface_mark_dirty(surface);
    return surface;
}

} // namespace

// Draws a whole picture in one of three ways: as another drawing named by "like", in the units of
// its "box", or directly in the units of the target.
void Drawing::draw(const ArtNode& look)
{
    const Theme::LocalColors colors(look);
    if (look.has("like")) return Theme::draw(look.get("like"), cairo_, size_.x, size_.y);
    const auto box = look.point("box");
    if (!box) return drawLayers(look);
    cairo_save(cairo_);
    // With a box of 100 by 50 and a target of 200 by 200, x is scaled by 2 and y by 4. The inner
    // `Drawing` has the size of the box, so percentages and distances from the right or bottom
    // edge refer to the box.
    cairo_scale(cairo_, size_.x / box->x, size_.y / box->y);
    Drawing(cairo_, box->x, box->y).drawLayers(look);
    cairo_restore(cairo_);
}

void Drawing::drawLayers(const ArtNode& parent)
{
    for (const ArtNode& layer : parent.children()) {
        drawLayer(layer);
        layer.checkAttributes();
    }
}

void Drawing::drawLayer(const ArtNode& layer)
{
    if (layer.kind() == "group") return group(layer);
    if (layer.kind() == "use") return use(layer);
    // Groups and references have returned above, because their layers trace paths of their own. A
    // shape has to start with an empty path, or it would be joined to leftover points.
    cairo_new_path(cairo_);
    if (!trace(layer)) layer.fail("<" + layer.kind() + "> is no kind of layer");
    paint(layer);
    if (layer.kind() != "drum" || !layer.has("top")) return;
    // The top is painted after the body, because it covers the body's upper edge. `paint()` has
    // cleared the path, so only the ellipse of the top is filled and outlined here.
    traceTop(layer);
    fill(layer, "top");
    cairo_new_path(cairo_);
}

bool Drawing::trace(const ArtNode& layer)
{
    if (layer.kind() == "box") {
        traceBox(layer);
    } else if (layer.kind() == "circle") {
        const Point at = anchored(layer, layer.point("at").value_or(Point{size_.x / 2, size_.y / 2}));
        const auto radius = layer.numbers("r", 0);
        if (radius.empty()) layer.fail("<circle> needs \"r\"");
        // A unit circle is scaled, so two radii give an ellipse, and one gives a circle. The path
        // survives `cairo_restore()`, but the scaling doesn't, so an outline drawn later has the
        // same width all around.
        cairo_save(cairo_);
        cairo_translate(cairo_, at.x, at.y);
        cairo_scale(cairo_, radius.front(), radius.back());
        cairo_arc(cairo_, 0, 0, 1, 0, 2 * M_PI);
        cairo_restore(cairo_);
    } else if (layer.kind() == "star") {
        traceStar(layer);
    } else if (layer.kind() == "drum") {
        traceDrum(layer);
    } else if (layer.kind() == "path") {
        tracePath(layer);
    } else {
        return false;
    }
    return true;
}

// Reads lengths separated by blanks. A percentage refers to the width at the 1st, 3rd and further
// odd places, and to the height at the even ones: "50% 50%" in a drawing of 200 by 100 gives 100
// and 50. Without any words, the result is empty.
std::vector<double> Drawing::lengths(const ArtNode& layer, const char* attribute) const
{
    std::vector<double> found;
    std::istringstream words(layer.get(attribute));
    for (std::string word; words >> word;) {
        char* end = nullptr;
        const double value = std::strtod(word.c_str(), &end);
        // Only a single "%" may follow the number, so "12px" is rejected.
        const bool percent = std::string_view(end) == "%";
        if (end == word.c_str() || (*end && !percent)) layer.fail("\"" + word + "\" is no length");
        const double whole = found.size() % 2 ? size_.y : size_.x;
        found.push_back(percent ? value * whole / 100 : value);
    }
    return found;
}

void Drawing::traceBox(const ArtNode& layer)
{
    auto inset = lengths(layer, "inset");
    // One number applies to all sides, and two are the horizontal and the vertical inset: "5 10"
    // becomes 5, 10, 5, 10. A single percentage has already been measured against the width, so
    // "10%" in a drawing of 200 by 100 is 20 on all sides, which leaves 160 by 60.
    if (inset.empty()) inset.resize(1, 0);
    if (inset.size() == 1) inset.resize(4, inset[0]);
    if (inset.size() == 2) inset = {inset[0], inset[1], inset[0], inset[1]};
    if (inset.size() != 4) layer.fail("inset needs one number, or left, top, right and bottom");
    Rect place{inset[0], inset[1], size_.x - inset[0] - inset[2], size_.y - inset[1] - inset[3]};
    // A "size" of two lengths replaces the place that was computed from the inset.
    if (const auto size = lengths(layer, "size"); size.size() == 2) {
        const Point at = anchored(layer, layer.point("at").value_or(Point{}));
        place = {at.x, at.y, size[0], size[1]};
    }
    const double radius = layer.number("radius", 0);
    // If the insets leave no room, the path stays empty and nothing is painted.
    if (!place.empty()) roundedRect(cairo_, place, radius);
}

void Drawing::traceStar(const ArtNode& layer)
{
    const Point at = anchored(layer, layer.point("at").value_or(Point{size_.x / 2, size_.y / 2}));
    const double outer = layer.number("r", 10), inner = layer.number("inner", outer * 0.45);
    const int points = int(layer.number("points", 5));
    // The corners alternate between the outer and the inner radius, beginning at the top. Five
    // points give 10 corners, 36 degrees apart. The first "line to" on an empty path only sets the
    // starting point.
    for (int i = 0; i < 2 * points; ++i) {
        const double angle = M_PI * i / points - M_PI / 2, r = i % 2 ? inner : outer;
        cairo_line_to(cairo_, at.x + r * std::cos(angle), at.y + r * std::sin(angle));
    }
    cairo_close_path(cairo_);
}

void Drawing::traceDrum(const ArtNode& layer)
{
    const Point foot = anchored(layer, layer.point("at").value_or(Point{}));
    const auto radius = layer.numbers("r", 0);
    if (radius.empty()) layer.fail("<drum> needs \"r\"");
    // The outline runs along the front half of the lower ellipse from right to left, and along the
    // back half of the upper one from left to right. Cairo adds the left side between the arcs,
    // and closing the path adds the right side. Two different radii make a cone.
    arc(foot, radius.front(), 0, M_PI);
    arc({foot.x, foot.y - layer.number("high", 0)}, radius.back(), M_PI, 2 * M_PI);
    cairo_close_path(cairo_);
}

// Traces the full upper ellipse. It relies on `traceDrum()` having run before for the same layer,
// because that is where a missing "r" is reported.
void Drawing::traceTop(const ArtNode& drum)
{
    const Point foot = anchored(drum, drum.point("at").value_or(Point{}));
    arc({foot.x, foot.y - drum.number("high", 0)}, drum.numbers("r", 0).back(), 0, 2 * M_PI);
    cairo_close_path(cairo_);
}

void Drawing::arc(Point middle, double radius, double from, double to)
{
    constexpr double seen_from_above = 0.3; // height of the ellipse, relative to its width
    // The scaling ends before anything is painted, so it shapes the ellipse but not the outline. A
    // radius of 50 gives an ellipse 100 wide and 30 high.
    cairo_save(cairo_);
    cairo_translate(cairo_, middle.x, middle.y);
    cairo_scale(cairo_, radius, radius * seen_from_above);
    cairo_arc(cairo_, 0, 0, 1, from, to);
    cairo_restore(cairo_);
}

// Reads path commands in the style of SVG. `at` moves through the text, and the lambdas below
// advance it, so the order of their calls is the order of the numbers.
void Drawing::tracePath(const ArtNode& layer)
{
    const std::string source = layer.need("d");
    const char *at = source.data(), *const end = at + source.size();
    const auto skipBlanks = [&] {
        while (at != end && (*at == ' ' || *at == ',' || *at == '\n')) ++at;
    };
    const auto number = [&] {
        double value = 0;
        skipBlanks();
        // Reading stops at the first character that can't continue the number, so "10-5" gives 10
        // and then -5, without a blank between them.
        const auto [next, error] = std::from_chars(at, end, value, std::chars_format::fixed);
        if (error != std::errc()) layer.fail("d=\"" + source + "\" lacks a number");
        at = next;
        return value;
    };

    char command = 'M';
    Point now, start, control;
    const auto to = [&](const Point& from) {
        // Two declarations in a row guarantee that x is read before y; the order of function
        // arguments wouldn't. A lowercase command is relative to `from`.
        const double x = number(), y = number();
        return std::islower(static_cast<unsigned char>(command)) ? Point{from.x + x, from.y + y} : Point{x, y};
    };
    for (skipBlanks(); at != end; skipBlanks()) {
        if (std::isalpha(static_cast<unsigned char>(*at))) command = *at++; // otherwise, repeat the last command
        const Point before = now;
        switch (std::toupper(static_cast<unsigned char>(command))) {
        case 'M':
            start = now = to(before);
            cairo_move_to(cairo_, now.x, now.y);
            // Further pairs of numbers after a "move to" are lines: "M0 0 10 0" draws a line to
            // 10, 0.
            command = command == 'm' ? 'l' : 'L';
            break;
        case 'L':
            now = to(before);
            cairo_line_to(cairo_, now.x, now.y);
            break;
        case 'H':
            now.x = number() + (command == 'h' ? before.x : 0);
            cairo_line_to(cairo_, now.x, now.y);
            break;
        case 'V':
            now.y = number() + (command == 'v' ? before.y : 0);
            cairo_line_to(cairo_, now.x, now.y);
            break;
        case 'C': {
            // All three points are relative to the start of the curve, not to each other, so `now`
            // may change only with the last one.
            const Point first = to(before), second = to(before);
            now = to(before);
            cairo_curve_to(cairo_, first.x, first.y, second.x, second.y, now.x, now.y);
            break;
        }
        case 'Q':
        case 'T': // continues the previous curve smoothly
            // "T" mirrors the last control point at the current position: with the position 10, 0
            // and the control point 5, -5, the new one is 15, 5.
            control =
                std::toupper(command) == 'T' ? Point{2 * before.x - control.x, 2 * before.y - control.y} : to(before);
            now = to(before);
            // Cairo has only cubic curves. The same curve results if both control points lie two
            // thirds of the way from an end to the quadratic control point: from 0, 0 to 60, 0
            // with 30, 30, they are 20, 20 and 40, 20.
            cairo_curve_to(cairo_, before.x + 2 * (control.x - before.x) / 3, before.y + 2 * (control.y - before.y) / 3,
                           now.x + 2 * (control.x - now.x) / 3, now.y + 2 * (control.y - now.y) / 3, now.x, now.y);
            break;
        case 'Z':
            cairo_close_path(cairo_);
            now = start;
            command = '?'; // a number after "Z" needs another command, and would otherwise repeat "Z" for ever
            break;
        default:
            layer.fail("d=\"" + source + "\" has the unknown command " + command);
        }
    }
}

// Draws the layers once or several times. "around" is the point about which each copy is turned
// and scaled; it is moved to the origin for that and back afterwards, so it keeps its place.
void Drawing::group(const ArtNode& layer)
{
    const Point at = anchored(layer, layer.point("at").value_or(Point{}));
    const Point around = layer.point("around").value_or(Point{});
    const auto scale = layer.numbers("scale", 0);
    const int repeat = int(layer.number("repeat", 1));
    const double turn = layer.number("turn", 0), alpha = layer.number("alpha", 1);
    const Point step = layer.point("step").value_or(Point{});
    // The copies are collected first and faded together, so overlapping layers don't shine through
    // each other.
    if (alpha < 1) cairo_push_group(cairo_);
    for (int i = 0; i < repeat; ++i) {
        cairo_save(cairo_);
        cairo_translate(cairo_, at.x + around.x + step.x * i, at.y + around.y + step.y * i);
        // Copies without a step are spread over a full turn, so 8 copies are 45 degrees apart.
        // With a step they form a row, and all have the same angle.
        const bool in_a_ring = repeat > 1 && step == Point{};
        cairo_rotate(cairo_, (turn + (in_a_ring ? 360.0 * i / repeat : 0)) * M_PI / 180);
        if (!scale.empty()) cairo_scale(cairo_, scale.front(), scale.back());
        cairo_translate(cairo_, -around.x, -around.y);
        drawLayers(layer);
        cairo_restore(cairo_);
    }
    if (alpha < 1) paintGroup(alpha);
}

// Ends the group that the caller began with `cairo_push_group()`, and paints it as a single
// picture. Each push needs exactly one such call.
void Drawing::paintGroup(double alpha)
{
    cairo_pop_group_to_source(cairo_);
    cairo_paint_with_alpha(cairo_, alpha);
}

void Drawing::use(const ArtNode& layer)
{
    const std::string look = layer.need("look");
    if (!Theme::has(look)) layer.fail("the theme has no drawing \"" + look + "\"");
    const auto sizes = lengths(layer, "size"), places = lengths(layer, "at");
    // The size comes from the layer if it gives two lengths, otherwise from the theme, and if the
    // theme has none, from this drawing.
    const Point own = Theme::size(look).x > 0 ? Theme::size(look) : size_;
    const Point size = sizes.size() == 2 ? Point{sizes[0], sizes[1]} : own;
    const Point at = anchored(layer, places.size() == 2 ? Point{places[0], places[1]} : Point{});
    const double alpha = layer.number("alpha", 1);
    const bool mirrored = layer.flag("mirror");
    const Theme::LocalColors colors(layer);
    // Lines and blur may extend beyond the drawing, so the tested area is larger.
    if (!isSeen({at.x - size.x / 2, at.y - size.y / 2, 2 * size.x, 2 * size.y})) return;
    // The group begins only after the test above, because returning early would leave it open.
    if (alpha < 1) cairo_push_group(cairo_);
    cairo_save(cairo_);
    cairo_translate(cairo_, at.x, at.y);
    if (mirrored) {
        // Flipping alone would put the drawing to the left of its place. With a width of 40, x = 0
        // now lands at 40, and x = 40 at 0.
        cairo_translate(cairo_, size.x, 0);
        cairo_scale(cairo_, -1, 1);
    }
    Theme::draw(look, cairo_, size.x, size.y);
    cairo_restore(cairo_);
    if (alpha < 1) paintGroup(alpha);
}

bool Drawing::isSeen(const Rect& place) const
{
    return !place.cut(clipOf(cairo_)).empty();
}

// Measures a position from the right or bottom edge if "from" says so: in a drawing 200 wide, 30
// from the right becomes 170. Only the point is converted, so the place of a box is still its top
// left corner.
Point Drawing::anchored(const ArtNode& layer, Point at) const
{
    const std::string from = layer.get("from");
    if (from.find("right") != std::string::npos) at.x = size_.x - at.x;
    if (from.find("bottom") != std::string::npos) at.y = size_.y - at.y;
    return at;
}

void Drawing::paint(const ArtNode& layer)
{
    if (const double blur = layer.number("blur", 0); blur > 0)
        blurred(layer, blur);
    else
        fill(layer);
    if (const double strength = layer.number("grain", 0); strength > 0) grain(strength);
    cairo_new_path(cairo_);
}

// Paints the fill, then the children, then the outline, and keeps the path. `with` names the
// attribute that holds the fill colour, so the top of a drum can have its own.
void Drawing::fill(const ArtNode& layer, const char* with)
{
    if (layer.has(with)) {
        // The colour must be set before the path is reduced to its visible pieces. A gradient is
        // fitted to the extents of the path, and would otherwise shift with the clipping area.
        setSource(layer, layer.get(with));
        const SeenPath seen(cairo_, 0);
        cairo_fill_preserve(cairo_);
    }
    drawWithin(layer);
    if (!layer.has("line")) return;
    setSource(layer, layer.get("line"));
    const double width = layer.number("width", 1);
    const SeenPath seen(cairo_, width);
    cairo_set_line_width(cairo_, width);
    cairo_set_line_join(cairo_, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cairo_, CAIRO_LINE_CAP_ROUND);
    // Draw wide lines with less precision. That is faster, and the difference isn't visible.
    constexpr double broad = 12; // the least width of a wide line, in pixels
    const double fine = cairo_get_tolerance(cairo_);
    cairo_set_tolerance(cairo_, std::max(fine, width / 40));
    // Measures the line width in pixels. A rotation spreads the distance over both axes, so its
    // length is taken: a width of 5 at scale 3 gives 15 pixels, which counts as wide.
    double pixels = width, turned = 0;
    cairo_user_to_device_distance(cairo_, &pixels, &turned);
    const cairo_antialias_t usual = cairo_get_antialias(cairo_);
    if (std::hypot(pixels, turned) >= broad) cairo_set_antialias(cairo_, CAIRO_ANTIALIAS_FAST);
    cairo_stroke_preserve(cairo_);
    // Both settings belong to the shared context and would otherwise also affect the layers drawn
    // next.
    cairo_set_antialias(cairo_, usual);
    cairo_set_tolerance(cairo_, fine);
}

/// Draws the children of a shape, clipped to the shape. The outline of the shape is drawn later, on top of the
/// children.
void Drawing::drawWithin(const ArtNode& layer)
{
    if (layer.children().empty()) return;
    // Clipping uses up the path, and the children trace their own. The copy brings the outline
    // back for the line, the grain and the top of the stack of steps in `paint()`.
    cairo_path_t* outline = cairo_copy_path(cairo_);
    cairo_save(cairo_);
    cairo_clip(cairo_);
    drawLayers(layer);
    cairo_restore(cairo_);
    cairo_new_path(cairo_);
    cairo_append_path(cairo_, outline);
    cairo_path_destroy(outline);
}

// Paints either the line or, if there is none, the fill. Children of a blurred layer aren't drawn,
// because only `fill()` draws them.
void Drawing::blurred(const ArtNode& layer, double blur)
{
    // Paint the shape into a mask, blur the mask, and fill the shape through it.
    double scale_x = 1, scale_y = 1;
    cairo_user_to_device_distance(cairo_, &scale_x, &scale_y);
    double left, top, right, bottom;
    cairo_stroke_extents(cairo_, &left, &top, &right, &bottom);
    // A blurred shape needs fewer pixels.
    const double room = 2 * blur, sharpness = std::max(0.1, std::abs(scale_x)) * std::min(1.0, 3 / blur);
    // The margin is twice the blur on each side. For a blur of 6 at scale 1, the sharpness is 0.5,
    // so a shape 100 wide needs (100 + 24) * 0.5 + 1 = 63 pixels.
    const int width = int(std::ceil((right - left + 2 * room) * sharpness)) + 1;
    const int height = int(std::ceil((bottom - top + 2 * room) * sharpness)) + 1;

    cairo_path_t* path = cairo_copy_path(cairo_);
    cairo_surface_t* mask = cairo_image_surface_create(CAIRO_FORMAT_A8, width, height);
    cairo_t* on_mask = cairo_create(mask);
    cairo_scale(on_mask, sharpness, sharpness);
    cairo_translate(on_mask, room - left, room - top);
    cairo_append_path(on_mask, path);
    cairo_set_line_width(on_mask, layer.number("width", 1));
    if (layer.has("line"))
        cairo_stroke(on_mask);
    else
        cairo_fill(on_mask);
    cairo_destroy(on_mask);

    // Cairo has to finish its drawing before the pixels are accessed directly, and has to be told
    // afterwards that they were changed.
    cairo_surface_flush(mask);
    unsigned char* data = cairo_image_surface_get_data(mask);
    const int stride = cairo_image_surface_get_stride(mask), radius = std::max(1, int(blur * sharpness / 2));
    // Three passes of a moving average come close to a Gaussian blur. The second call swaps the
    // two steps, and so works on columns instead of rows.
    for (int pass = 0; pass < 3; ++pass) {
        smooth(data, width, height, 1, stride, radius);
        smooth(data, height, width, stride, 1, radius);
    }
    cairo_surface_mark_dirty(mask);

    // The path must still be the current one here, because a gradient is fitted to it.
    setSource(layer, layer.get(layer.has("line") ? "line" : "fill"));
    cairo_pattern_t* source = cairo_pattern_reference(cairo_get_source(cairo_));
    cairo_save(cairo_);
    cairo_new_path(cairo_);
    cairo_set_source(cairo_, source);
    cairo_pattern_t* shape = cairo_pattern_create_for_surface(mask);
    cairo_matrix_t matrix;
    // The matrix of a pattern converts user coordinates to those of the pattern. This one repeats
    // the transformation used for drawing on the mask, so the mask lands exactly on the shape.
    cairo_matrix_init(&matrix, sharpness, 0, 0, sharpness, (room - left) * sharpness, (room - top) * sharpness);
    cairo_pattern_set_matrix(shape, &matrix);
    cairo_mask(cairo_, shape);
    cairo_pattern_destroy(shape);
    cairo_restore(cairo_);
    cairo_pattern_destroy(source);
    cairo_surface_destroy(mask);
    // Puts the path back, because the grain that may follow is filled into it.
    cairo_append_path(cairo_, path);
    cairo_path_destroy(path);
}

// Covers the inside of the path with repeated noise. The nearest-pixel filter keeps the dots hard
// when the drawing is scaled.
void Drawing::grain(double strength)
{
    const SeenPath seen(cairo_, 0);
    cairo_pattern_t* pattern = cairo_pattern_create_for_surface(grainSurface(strength));
    cairo_pattern_set_extend(pattern, CAIRO_EXTEND_REPEAT);
    cairo_pattern_set_filter(pattern, CAIRO_FILTER_NEAREST);
    cairo_set_source(cairo_, pattern);
    cairo_fill_preserve(cairo_);
    cairo_pattern_destroy(pattern);
}

// Reads a colour or a gradient. A percentage belongs to the colour before it, the direction may
// stand anywhere, and the last direction counts.
void Drawing::setSource(const ArtNode& layer, const std::string& paint)
{
    struct Stop {
        Theme::Color color;
        double place = -1;
    };
    std::vector<Stop> stops;
    std::string direction = "down";
    std::istringstream words(paint);
    for (std::string word; words >> word;) {
        if (word == "across" || word == "round" || word == "down")
            direction = word;
        else if (word.ends_with('%') && !stops.empty())
            stops.back().place = std::atof(word.c_str()) / 100;
        else if (const auto color = Theme::color(word))
            stops.push_back({*color});
        else
            layer.fail("\"" + word + "\" is no colour");
    }
    if (stops.empty()) layer.fail("a colour is missing");
    // A single colour needs no gradient. Returning here also keeps the division by `stops.size() -
    // 1` below from dividing by 0.
    if (stops.size() == 1) {
        const Theme::Color& c = stops[0].color;
        return cairo_set_source_rgba(cairo_, c.red, c.green, c.blue, c.alpha);
    }

    double left, top, right, bottom;
    cairo_path_extents(cairo_, &left, &top, &right, &bottom);
    cairo_pattern_t* gradient;
    if (direction == "round") {
        // The gradient grows from a point at `light` to a circle around the middle of the shape.
        // For a shape of 200 by 100 at 0, 0 with the light at 0.25, 0.25, it starts at 50, 25 and
        // ends at radius 100 around 100, 50.
        const double x = (left + right) / 2, y = (top + bottom) / 2;
        /// Position of the gradient's first colour: 0, 0 is the top left corner, and 1, 1 the bottom right corner.
        const Point light = layer.point("light").value_or(Point{0.5, 0.5});
        gradient = cairo_pattern_create_radial(left + (right - left) * light.x, top + (bottom - top) * light.y, 0, x, y,
                                               std::max(right - left, bottom - top) / 2);
    } else if (direction == "across") {
        gradient = cairo_pattern_create_linear(left, 0, right, 0);
    } else {
        gradient = cairo_pattern_create_linear(0, top, 0, bottom);
    }
    for (std::size_t i = 0; i < stops.size(); ++i) {
        const Theme::Color& c = stops[i].color;
        // Colours without a percentage are placed evenly by their number: three of them are at 0,
        // 0.5 and 1.
        const double place = stops[i].place >= 0 ? stops[i].place : double(i) / double(stops.size() - 1);
        cairo_pattern_add_color_stop_rgba(gradient, place, c.red, c.green, c.blue, c.alpha);
    }
    cairo_set_source(cairo_, gradient);
    // The context holds its own reference to the gradient, so this one can be given up.
    cairo_pattern_destroy(gradient);
}
