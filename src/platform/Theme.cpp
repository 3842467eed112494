/*
 * Reads theme entries into maps by name and turns the drawings among them into pictures made of
 * pixels. load() passes each file to add(), and add() hands the entries to readEntry() in their
 * order, so a colour or text look must stand above the colour and text entries that refer to it.
 * Looks and shells are kept as nodes and read when they are used. picture() draws a look while its
 * colour pairs are set, and rgb() prefers these pairs to the colours of the theme. The maps are
 * shared by the whole program, and only `pictures` is ever emptied.
 */
#include "platform/Theme.h"

#include <cairo.h>

#include <charconv>
#include <map>
#include <set>
#include <sstream>

#include "platform/ArtNode.h"
#include "platform/Drawing.h"
#include "platform/Embedded.h"
#include "platform/Fonts.h"

namespace {

/// Wide drawings repeat a middle part of this width. The noise texture that covers some drawings has the same width, so
/// no seam is visible.
constexpr double repeated = 128;

struct Look {
    ArtNode art;
    // The `box` of the entry, or 0, 0 if it has none. In that case, Theme::size() asks the look
    // that `like` names.
    Point size;
    double sides;      ///< width of the left and the right edge, if the part between them is repeated; otherwise 0
    bool is_even;      ///< whether the drawing has the same colour everywhere
    bool is_shape;     ///< whether the drawing has no colours of its own; they are set where it is used
    bool uses_palette; ///< whether the palette of the screen replaces colours of the drawing
};

std::map<std::string, Look> looks;
std::map<std::string, ArtNode> shells;
std::map<std::string, std::string> palettes; ///< such as "main:#112233 deep:#445566", by the name of the palette
std::map<std::string, TextLook> texts;
std::map<std::string, ButtonLook> buttons;
std::map<std::string, std::uint32_t, std::less<>> colors;
std::map<std::string, std::weak_ptr<Picture>> pictures; ///< pictures in use, by look, size, scale, part and colours

/// The colours that the existing `LocalColors` objects set. If two colours have the same name, the later one is used.
std::vector<std::pair<std::string, std::uint32_t>> local_colors;

// Looks in three places: the local colours, the colours of the theme, then the notation "#rrggbb".
// A name that is set locally therefore hides the theme's colour of the same name. The result is
// empty if all three fail.
std::optional<std::uint32_t> rgb(std::string_view name)
{
    // Runs from the end, because the innermost LocalColors object has added its pairs last.
    for (auto local = local_colors.rbegin(); local != local_colors.rend(); ++local)
        if (local->first == name) return local->second;
    if (const auto known = colors.find(name); known != colors.end()) return known->second;
    std::uint32_t value = 0;
    if (name.size() != 7 || name[0] != '#') return std::nullopt;
    // from_chars() stops at the first character that is no hexadecimal digit. Only if it stops
    // after the sixth digit is the whole text a number: "#12345g" ends one character early and is
    // refused.
    const auto [end, error] = std::from_chars(name.data() + 1, name.data() + 7, value, 16);
    return end == name.data() + 7 && error == std::errc() ? std::optional(value) : std::nullopt;
}

// `otherwise` is the colour name used if the attribute is missing. It goes through the same
// lookup, so it must be a known colour too. The last line relies on fail() not returning.
std::uint32_t needColor(const ArtNode& art, const char* attribute, const std::string& otherwise)
{
    const std::string name = art.get(attribute, otherwise);
    const auto value = rgb(name);
    if (!value) art.fail("\"" + name + "\" is no colour");
    return *value;
}

// Starts from the defaults of TextLook or from a copy of the look that `like` names, then replaces
// just the values that the entry sets. Since it is a copy, a later change of the other look has no
// effect on this one.
TextLook readText(const ArtNode& art)
{
    TextLook look;
    if (art.has("like")) {
        // Only text looks that have been read already are found, so `like` can't point to an entry
        // further down.
        const auto like = texts.find(art.get("like"));
        if (like == texts.end()) art.fail("there is no text look \"" + art.get("like") + "\" above this one");
        look = like->second;
    }
    look.font = art.get("font", look.font);
    // flag() takes no fallback, unlike get() and number(). Without the check, a missing attribute
    // would overwrite the value inherited through `like`.
    if (art.has("bold")) look.bold = art.flag("bold");
    look.size = art.number("size", look.size);
    if (art.has("color")) look.color = needColor(art, "color", "");
    if (art.has("align")) {
        const std::string align = art.get("align");
        if (align != "left" && align != "center" && align != "right") art.fail("align is left, center or right");
        look.align = align == "left"     ? TextLook::Align::Left
                     : align == "center" ? TextLook::Align::Center
                                         : TextLook::Align::Right;
    }
    if (art.has("middle")) look.middle = art.flag("middle");
    if (art.has("wrap")) look.wrap = art.flag("wrap");
    if (art.has("fit")) look.fit = art.flag("fit");
    if (art.has("cut")) look.cut = art.flag("cut");
    look.outline = art.number("outline", look.outline);
    if (art.has("outline-color")) look.outline_color = needColor(art, "outline-color", "");
    look.shadow = art.number("shadow", look.shadow);
    look.leading = art.number("leading", look.leading);
    return look;
}

// Stores one entry in the map for its kind. An entry with a known name replaces the former one,
// which lets a later theme file change a look, shell, palette, colour, text or button of an
// earlier file.
void readEntry(const ArtNode& art)
{
    const std::string kind = art.kind(), name = art.need("name");
    if (kind == "look" || kind == "shape") {
        looks[name] = {art,
                       art.point("box").value_or(Point{}),
                       art.number("sides", 0),
                       art.flag("even"),
                       kind == "shape",
                       art.flag("palette")};
        return; // the layers of a look are read when the look is drawn
    }
    if (kind == "shell") { // parts that several screens share, such as a title bar with a close button
        shells[name] = art;
        return; // these parts are read when a screen is built
    }
    if (kind == "palette")
        palettes[name] = art.need("colors");
    else if (kind == "color")
        colors[name] = needColor(art, "is", "");
    else if (kind == "text")
        texts[name] = readText(art);
    else if (kind == "button")
        buttons[name] = {art.need("up"), art.get("down", art.get("up")), art.get("disabled"),
                         art.get("label", "button-label"), art.get("chosen")};
    else if (kind == "font")
        Fonts::addReading(name, art.need("reading"));
    else if (kind == "face")
        Fonts::addDisplay(name, {art.need("family"), art.get("for"), art.number("swell", 0), art.number("lift", 0),
                                 art.flag("numbers")});
    else
        art.fail("<" + kind + "> is nothing that a theme has");
    // Only entries that have been read completely get here. Looks and shells return earlier,
    // because some of their content, such as the attribute `like` of a look, is read later.
    art.checkAttributes();
}

// For callers that can't go on without the drawing: an unknown name throws. The reference points
// into the map and stays valid when other looks are added.
const Look& find(const std::string& look)
{
    const auto found = looks.find(look);
    if (found == looks.end()) throw ArtError("the theme has no drawing \"" + look + "\"");
    return found->second;
}

/// Returns the look whose layers are drawn: the look itself, or the one that its attribute `like` names.
const Look& drawnFor(const std::string& look)
{
    const Look& found = find(look);
    return found.art.has("like") ? drawnFor(found.art.get("like")) : found;
}

} // namespace

// Remembers how many local colours exist, then adds its own behind them. Each value is turned into
// a number at once, so a pair may use the name of an earlier pair: in "main:#112233 deep:main",
// both names get the same colour.
Theme::LocalColors::LocalColors(const std::string& colors) : before_(local_colors.size())
{
    std::istringstream words(colors);
    for (std::string word; words >> word;) {
        const std::size_t colon = word.find(':');
        const auto value = colon == std::string::npos ? std::nullopt : rgb(word.substr(colon + 1));
        if (!value) throw ArtError("colors needs pairs such as main:#112233, not \"" + word + "\"");
        local_colors.emplace_back(word.substr(0, colon), *value);
    }
}

// The try block encloses the other constructor, to which this one delegates. An error there is
// reported again through the node, whose fail() knows the element with the wrong attribute.
Theme::LocalColors::LocalColors(const ArtNode& art)
try : LocalColors(art.get("colors")) {
} catch (const ArtError& error) {
    art.fail(error.what());
}

// Cuts the list back to its former length. This removes the right pairs only if the objects are
// destroyed in the reverse order of their creation, as local variables are.
Theme::LocalColors::~LocalColors()
{
    local_colors.resize(before_);
}

void Theme::load(const std::string& folder)
{
    for (const std::string& file : Embedded::names(folder)) add(ArtNode::file(file, "theme"));
}

// Names must be unique for each kind within one theme, while a text and a button may share a name.
// The set is new in each call, so a second file may define a name again.
void Theme::add(const ArtNode& theme)
{
    std::set<std::string> names;
    for (const ArtNode& entry : theme.children()) {
        // Shapes and looks are stored in the same map, so a shape and a look of the same name
        // count as duplicates.
        const std::string kind = entry.kind() == "shape" ? "look" : entry.kind();
        if (!names.insert(kind + " " + entry.need("name")).second)
            entry.fail("a second " + kind + " named \"" + entry.get("name") + "\"");
        readEntry(entry);
    }
    // Pictures drawn before may show looks or colours that have just been replaced. Clearing the
    // map makes the next request draw them again, while objects that hold an old picture keep it.
    pictures.clear();
}

// Reduces the request to the smallest picture that is sufficient, looks for it among the pictures
// in use, and draws it if none is found.
std::shared_ptr<Picture> Theme::picture(const std::string& look, double width, double height, double scale,
                                        const std::string& colors, const Rect& part)
{
    // Edges and evenness are properties of the layers, so they come from the look that has the
    // layers, at the end of the chain of `like`.
    const Look& drawn = drawnFor(look);
    const double narrow = 2 * drawn.sides + repeated;
    const bool repeats = drawn.sides > 0 && width >= narrow && part.empty();
    // With sides of 20, `narrow` is 2 * 20 + 128 = 168. Widths of 400 and 900 both become 168 and
    // share one picture, whose middle is repeated. A width of 150 is too small for this and is
    // drawn as it is.
    if (repeats) width = narrow;
    Rect seen = part.empty() ? Rect{0, 0, width, height} : part;
    // One pixel is enough for a drawing of a single colour: 1 / scale units times scale is 1.
    if (drawn.is_even) seen = {0, 0, 1 / scale, 1 / scale};

    std::ostringstream key;
    key << look << ' ' << width << ' ' << height << ' ' << scale << ' ' << seen.x << ' ' << seen.y << ' ' << colors;
    std::weak_ptr<Picture>& known = pictures[key.str()];
    // The map holds weak pointers, so a picture lives only as long as someone uses it. An expired
    // or lost picture is drawn again, and its entry is used for the new one.
    if (const auto shared = known.lock(); shared && !shared->lost()) return shared;

    cairo_surface_t* surface =
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, std::max(1, int(std::lround(seen.width * scale))),
                                   std::max(1, int(std::lround(seen.height * scale))));
    cairo_t* cairo = cairo_create(surface);
    // After this, layers are drawn in units instead of pixels. The translation comes second, so it
    // is in units too, and moves the corner of `seen` to the corner of the surface.
    cairo_scale(cairo, scale, scale);
    cairo_translate(cairo, -seen.x, -seen.y);
    // Only large drawings are divided into parts. Draw them faster, with less precise edges.
    if (!part.empty()) cairo_set_antialias(cairo, CAIRO_ANTIALIAS_FAST);
    // Must exist until draw() returns, because the layers look up their colours while they are
    // drawn.
    const LocalColors own(colors);
    draw(look, cairo, width, height);
    // Releases only the context. The surface has its own reference, which is handed to the
    // Picture.
    cairo_destroy(cairo);
    const auto picture = std::make_shared<Picture>(surface, scale, drawn.is_even);
    // The edge is given in pixels: 20 units at scale 1.5 are 30.
    if (repeats) picture->repeatBetween(int(std::lround(drawn.sides * scale)));
    known = picture;
    return picture;
}

void Theme::draw(const std::string& look, cairo_t* cairo, double width, double height)
{
    Drawing(cairo, width, height).draw(find(look).art);
}

ArtNode Theme::shell(const std::string& name)
{
    const auto found = shells.find(name);
    return found == shells.end() ? ArtNode() : found->second;
}

bool Theme::hasPalette(const std::string& name)
{
    return name.empty() || palettes.contains(name);
}

std::string Theme::colorsIn(const std::string& palette, const std::string& look)
{
    const auto found = palettes.find(palette);
    return found != palettes.end() && find(look).uses_palette ? found->second : "";
}

bool Theme::has(const std::string& look)
{
    return looks.contains(look);
}
Point Theme::size(const std::string& look)
{
    const Look& found = find(look);
    // A width of 0 counts as no size, and the search goes on along `like` until a look has a size
    // or names no other.
    return found.size.x == 0 && found.art.has("like") ? size(found.art.get("like")) : found.size;
}

std::vector<std::string> Theme::drawings()
{
    std::vector<std::string> names;
    for (const auto& [name, look] : looks)
        if (!look.is_shape) names.push_back(name);
    return names;
}

// Splits off the opacity first, since rgb() knows only plain names and "#rrggbb". "#ff8000/50"
// gives alpha 0.5, red 255 / 255 = 1, green 128 / 255, about 0.5, and blue 0.
std::optional<Theme::Color> Theme::color(std::string_view name)
{
    double alpha = 1;
    if (const std::size_t slash = name.find('/'); slash != std::string_view::npos) {
        int percent = 0;
        const char* end = name.data() + name.size();
        if (std::from_chars(name.data() + slash + 1, end, percent).ptr != end) return std::nullopt;
        alpha = percent / 100.0;
        name = name.substr(0, slash);
    }
    const auto value = rgb(name);
    if (!value) return std::nullopt;
    return Color{(*value >> 16 & 255) / 255.0, (*value >> 8 & 255) / 255.0, (*value & 255) / 255.0, alpha};
}

// The pointer leads into the map, where entries are never removed. It stays valid, but a theme
// added later can change the look behind it.
const TextLook* Theme::text(const std::string& name)
{
    const auto found = texts.find(name);
    return found == texts.end() ? nullptr : &found->second;
}

const ButtonLook* Theme::button(const std::string& name)
{
    const auto found = buttons.find(name);
    return found == buttons.end() ? nullptr : &found->second;
}
