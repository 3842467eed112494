/*
 * Turns the elements of a layout file into display objects inside one clip. `build` settles
 * palette, declared size and frame count before `addParts` walks the children in file order,
 * because creating a part reads the palette and may need that size. An ordinary part is created,
 * named, placed, perhaps masked or laid over another, and then timed. `mask` and `over` find a
 * part by name, so that part has to come earlier in the file. The palette name and `variant` are
 * global for the length of a scope, so nested symbols inherit them.
 */
#include "platform/ArtBuilder.h"

#include <sstream>

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/InputField.h"
#include "platform/Leaves.h"

std::function<std::string(const std::string& key)> ArtBuilder::text_of;
TextFormat ArtBuilder::format;

namespace {

/// Share of a button's height that its label leaves free at the top, and at the bottom, where the button has a rim.
constexpr double rim = 0.08;

/// The attribute `wears` of the <use> element that is being built. It replaces "*" in the names of drawings: "smith"
/// turns look="*-head" into "smith-head".
std::string variant;

/// While this object exists, `variant` has the value `chosen`. An empty `chosen` changes nothing.
class WithVariant {
public:
    explicit WithVariant(const std::string& chosen) : before_(variant)
    {
        // A nested symbol without `wears` therefore keeps the variant of the symbol around it.
        if (!chosen.empty()) variant = chosen;
    }
    ~WithVariant() { variant = before_; }

private:
    std::string before_;
};

// With the variant "smith", "*-head" becomes "smith" plus "-head". With no variant, the name
// starts after the first "-", which gives "head"; if there is no "-", npos + 1 wraps to 0 and the
// name stays whole, star included.
std::string lookOf(const ArtNode& art)
{
    const std::string look = art.need("look");
    if (look[0] != '*') return look;
    return variant.empty() ? look.substr(look.find('-') + 1) : variant + look.substr(1);
}

} // namespace

void ArtBuilder::build(const ArtNode& art)
{
    // Without a `palette` attribute, the name in force is set again, so the symbol inherits the
    // palette of the one being built around it. The object has to live until the end of `build`,
    // since panels and buttons read the name while they are created.
    const WithPalette with_palette(art.get("palette", WithPalette::name()));
    if (!Theme::hasPalette(WithPalette::name())) art.fail("there is no palette \"" + WithPalette::name() + "\"");
    if (const auto size = art.point("size")) clip_.declared = {0, 0, size->x, size->y};
    clip_.frames_ = std::max(1, int(art.number("frames", 1)));
    const std::string plays = art.get("plays", "no");
    if (plays != "yes" && plays != "no" && plays != "once") art.fail("plays is \"yes\", \"no\" or \"once\"");
    clip_.plays_once_ = plays == "once";
    // Other kinds, such as a clip inside a layout, can't be checked yet: `place` reads `at`,
    // `scale` and the like after the part was created. `addParts` checks them when it is done with
    // them.
    if (art.kind() == "symbol") art.checkAttributes();
    addParts(art);
    // Has to follow `addParts`, which fills the list of timed parts.
    clip_.show(1);
    if (plays == "yes") clip_.play();
}

void ArtBuilder::addParts(const ArtNode& art)
{
    for (const ArtNode& child : art.children()) {
        if (child.kind() == "key") continue;
        if (child.flag("a-word-a-frame")) {
            addWords(child);
            child.checkAttributes();
            continue;
        }
        if (child.kind() == "shell") {
            addShell(child);
            child.checkAttributes();
            continue;
        }
        const int count = int(child.number("count", 1)), first = int(child.number("first", 0));
        // With count="6" and first="0", the names end in 0 to 5. Without `count`, the number is
        // empty and the name stays as written, but count="1" still adds one.
        for (int i = 0; i < count; ++i) addPart(child, i, child.has("count") ? std::to_string(first + i) : "");
        // Comes last because an attribute counts as known once it was read, and creating and
        // placing the part is what reads them.
        child.checkAttributes();
    }
}

void ArtBuilder::addShell(const ArtNode& art)
{
    const ArtNode shell = Theme::shell(art.need("look"));
    if (!shell) art.fail("the theme has no shell \"" + art.get("look") + "\"");
    // Must be set before the shell's parts are built, because `fillText` replaces the key "title"
    // by it.
    if (art.has("title")) title_ = art.get("title");
    addParts(shell);
}

// Splits `words` at white space and puts one text field per word in the same place: "0 1 2 +"
// gives four fields, shown in frames 1, 2, 3 and 4. The clip's number of frames isn't raised here;
// it comes from `frames`.
void ArtBuilder::addWords(const ArtNode& art)
{
    std::istringstream words(art.get("words"));
    int frame = 0;
    for (std::string word; words >> word;) {
        const Point size = sizeOf(art);
        const auto text = std::make_shared<TextField>(size.x, size.y, textLook(art));
        text->setText(word);
        place(art, *text, 0);
        text->ignorePointer();
        clip_.add(text);
        ++frame;
        clip_.timed_.push_back({text, {{frame, frame}}, {}});
    }
}

void ArtBuilder::addPart(const ArtNode& art, int index, const std::string& number)
{
    const auto part = create(art);
    if (art.has("name")) part->name = art.get("name") + number;
    // Checked before the part is added, or the search would find the part itself. A name that the
    // part got from its own class is checked too.
    if (!part->name.empty() && clip_.find(part->name)) art.fail("a second part named \"" + part->name + "\"");

    place(art, *part, index);
    if (art.has("mask")) part->setMask(sibling(art, "mask"));
    if (art.has("over"))
        cover(art, part);
    else
        clip_.add(part);
    clip_.parts_.push_back(part);
    // Needs the final position: the keys start from what `place` and `cover` have set.
    setFrames(art, part);
}

std::shared_ptr<DisplayObject> ArtBuilder::create(const ArtNode& art) const
{
    const std::string kind = art.kind();
    if (kind == "panel") {
        const std::string look = lookOf(art);
        if (!Theme::has(look)) art.fail("the theme has no drawing \"" + look + "\"");
        // An explicit size wins, then the size of the drawing. A drawing of width 0 has none, so
        // `sizeOf` falls back on the part under it or on the symbol.
        const Point drawn = Theme::size(look), size = art.has("size") || drawn.x == 0 ? sizeOf(art) : drawn;
        // This object only checks the colours: its constructor throws an `ArtError` that names the line of a wrong
        // colour.
        const Theme::LocalColors known(art);
        std::string colors = Theme::colorsIn(WithPalette::name(), look);
        if (art.has("colors")) colors += " " + art.get("colors");
        return std::make_shared<Panel>(look, size.x, size.y, colors);
    }
    if (kind == "text" || kind == "input") {
        const Point size = sizeOf(art);
        const TextLook& look = textLook(art);
        if (kind == "text") {
            auto text = std::make_shared<TextField>(size.x, size.y, look);
            fillText(art, *text);
            return text;
        }
        const bool has_lines = art.get("lines") == "many";
        auto input = std::make_shared<InputField>(size.x, size.y, look, has_lines ? InputField::Many : InputField::One);
        input->setFormat(format);
        if (art.has("key") && text_of) input->setHint(text_of(art.get("key")), format);
        input->max_chars = int(art.number("max", 0));
        input->allowed = art.get("allow");
        if (art.get("secret") == "yes") input->keepSecret();
        return input;
    }
    if (kind == "button") return createButton(art);
    if (kind == "area") {
        const Point size = sizeOf(art);
        return std::make_shared<Area>(size.x, size.y);
    }
    if (kind == "picture") {
        auto picture = std::make_shared<Bitmap>();
        // A picture doesn't fall back on the symbol's size; without `size`, its room is zero.
        picture->room = art.point("size").value_or(Point{});
        return picture;
    }
    if (kind == "clip") {
        if (!art.has("class")) return std::make_shared<Clip>(art);
        if (!Classes::hasClass(art.get("class"))) art.fail("there is no class " + art.get("class"));
        return Classes::make(art.get("class"), art);
    }
    if (kind == "use") {
        const std::string symbol = art.need("symbol");
        if (!Classes::hasArt(symbol) && !Classes::hasClass(symbol)) art.fail("there is no symbol " + symbol);
        // Has to exist until `make` returns, so that `lookOf` finds the variant while the symbol's
        // parts are being created.
        const WithVariant with_variant(art.get("wears"));
        return Classes::make(symbol);
    }
    if (Classes::hasClass(kind)) return Classes::make(kind, art);
    art.fail("<" + kind + "> is no kind of part");
}

std::shared_ptr<Button> ArtBuilder::createButton(const ArtNode& art) const
{
    constexpr double edge = 9; ///< distance between the label and the sides of the button

    const Point size = sizeOf(art);
    const ButtonLook* look = art.has("look") ? &buttonLook(art) : nullptr;
    const std::string colors = look ? Theme::colorsIn(WithPalette::name(), look->up) : "";
    auto button = std::make_shared<Button>(look, size.x, size.y, colors);
    button->pays = art.flag("pays");
    const bool has_label = art.has("key") || art.has("words") || art.has("label");
    Rect room{edge, rim * size.y, size.x - 2 * edge, (1 - 2 * rim) * size.y};
    if (art.has("icon")) room = addIcon(art, *button, size, has_label);
    if (!has_label) return button;

    const std::string text_look = art.get("label", look ? look->label : "button-label");
    const TextLook* found = Theme::text(text_look);
    if (!found) art.fail("the theme has no text look \"" + text_look + "\"");
    auto& label = button->make<TextField>(room.width, room.height, *found);
    label.name = "label";
    label.x = room.x;
    label.y = room.y;
    label.ignorePointer();
    fillText(art, label);
    return button;
}

/// Places the icon to the left of the text on a long button, and above the text on others. Returns the area that is
/// left for the text.
Rect ArtBuilder::addIcon(const ArtNode& art, Button& button, Point size, bool has_label) const
{
    constexpr double margin = 0.13, text_height = 28;

    const std::string icon = art.get("icon");
    if (!Theme::has(icon)) art.fail("the theme has no drawing \"" + icon + "\"");
    // Example: a labelled button of 200 by 64 is longer than twice its height, so the icon goes
    // beside the text, in a square of 64. The gap is 8.32; a drawing of 40 by 40 is scaled by
    // 1.184 to 47.36 and sits at x 12.48, y 8.32. The text gets x 59.84 and width 131.84. The
    // drawing needs a size of its own, because the scale is a division by it.
    const double gap = margin * std::min(size.x, size.y);
    const bool beside = has_label && size.x > 2 * size.y;
    const Point room{beside ? size.y : size.x, has_label && !beside ? size.y - text_height : size.y};
    const Point drawn = Theme::size(icon);
    const double scale = std::min((room.x - 2 * gap) / drawn.x, (room.y - 1.6 * gap) / drawn.y);
    auto& panel = button.make<Panel>(icon, drawn.x * scale, drawn.y * scale);
    panel.name = "icon";
    panel.x = (room.x - drawn.x * scale) / 2 + (beside ? gap / 2 : 0);
    panel.y = (room.y - drawn.y * scale) / 2;
    panel.ignorePointer();
    if (beside) return {room.x - gap / 2, rim * size.y, size.x - room.x - gap / 2, (1 - 2 * rim) * size.y};
    return {gap / 2, room.y - gap, size.x - gap, text_height};
}

void ArtBuilder::fillText(const ArtNode& art, TextField& text) const
{
    if (art.has("words")) text.setText(art.get("words"));
    // Runs after `words`, so a key wins if both are given. The key "title" stands for the title
    // passed to the shell, so one shell can serve many screens.
    if (art.has("key") && text_of) text.setMarkup(text_of(art.get("key") == "title" ? title_ : art.get("key")));
    text.growWithText(art.flag("grows"));
    text.setFormat(format);
}

const TextLook& ArtBuilder::textLook(const ArtNode& art) const
{
    const std::string look = art.need("look");
    const TextLook* found = Theme::text(look);
    if (!found) art.fail("the theme has no text look \"" + look + "\"");
    return *found;
}

const ButtonLook& ArtBuilder::buttonLook(const ArtNode& art) const
{
    const std::string look = art.need("look");
    const ButtonLook* found = Theme::button(look);
    if (!found) art.fail("the theme has no button \"" + look + "\"");
    return *found;
}

Point ArtBuilder::sizeOf(const ArtNode& art) const
{
    if (const auto size = art.point("size")) return *size;
    if (art.has("over")) {
        const auto under = sibling(art, "over");
        return {under->width(), under->height()};
    }
    if (!clip_.declared) art.fail("<" + art.kind() + "> needs a size");
    return {clip_.declared->width, clip_.declared->height};
}

void ArtBuilder::place(const ArtNode& art, DisplayObject& part, int index) const
{
    const Point at = art.point("at").value_or(Point{}), step = art.point("step").value_or(Point{});
    // Without columns, the parts form a line. With columns, they fill rows from left to right.
    const int columns = int(art.number("columns", 0));
    // With columns="3" and step="120 140", index 4 is column 1 of row 1, so the part moves by 120
    // and 140.
    part.x = at.x + step.x * (columns ? index % columns : index);
    part.y = at.y + step.y * (columns ? index / columns : index);
    if (const std::string about = art.get("about"); about == "middle") {
        const Rect own = part.bounds();
        part.pivot = {own.x + own.width / 2, own.y + own.height / 2};
    } else if (!about.empty()) {
        art.fail("about is \"middle\"");
    }

    // A single number is both the front and the back of the list, so it scales both ways.
    if (const auto scale = art.numbers("scale", 0); !scale.empty()) {
        part.scale_x = scale.front();
        part.scale_y = scale.back();
    }
    part.turn = art.number("turn", part.turn);
    part.alpha = art.number("alpha", part.alpha);
    if (art.flag("hidden")) part.visible = false;

    const std::string pointer = art.get("pointer", "yes");
    if (pointer != "yes" && pointer != "no" && pointer != "none") art.fail("pointer is \"yes\", \"no\" or \"none\"");
    if (pointer != "yes") part.ignorePointer();
    if (auto* container = dynamic_cast<Container*>(&part); container && pointer == "none")
        container->ignorePointerWithChildren();
}

void ArtBuilder::cover(const ArtNode& art, const std::shared_ptr<DisplayObject>& part) const
{
    const auto under = sibling(art, "over");
    part->ignorePointer();
    // Inside a button, the position stays relative to the button. Otherwise the part joins the
    // clip, and the position of the part below has to be added.
    if (auto* button = dynamic_cast<Button*>(under.get())) return button->add(part);
    part->x += under->x;
    part->y += under->y;
    clip_.add(part);
}

void ArtBuilder::setFrames(const ArtNode& art, const std::shared_ptr<DisplayObject>& part)
{
    Clip::Timed timed{part, {}, {}};
    std::istringstream ranges(art.get("on"));
    for (std::string range; ranges >> range;) {
        int first = 0, last = 0;
        // "1 4-6" gives the ranges 1 to 1 and 4 to 6: without "-", one number is read and is also
        // the end.
        const int read = std::sscanf(range.c_str(), "%d-%d", &first, &last);
        if (read < 1 || first < 1) art.fail("on=\"" + art.get("on") + "\" needs frame numbers such as \"1 4-6\"");
        timed.shown.emplace_back(first, read == 2 ? last : first);
    }

    // Declared outside the loop, so a key inherits what it doesn't set from the key before it, and
    // the first one from the part: after alpha="0" in frame 1, a later key with just `at` keeps
    // alpha 0. `eases` is the exception and starts afresh.
    Clip::Timed::Key key{1, part->x, part->y, part->scale_x, part->scale_y, part->alpha, part->turn, false};
    for (const ArtNode& child : art.children()) {
        if (child.kind() != "key") continue;
        key.frame = int(child.number("frame", 1));
        if (const auto at = child.point("at")) {
            key.x = at->x;
            key.y = at->y;
        }
        if (const auto scale = child.numbers("scale", 0); !scale.empty()) {
            key.scale_x = scale.front();
            key.scale_y = scale.back();
        }
        key.alpha = child.number("alpha", key.alpha);
        key.turn = child.number("turn", key.turn);
        key.eases = child.get("ease") == "out";
        child.checkAttributes();
        timed.keys.push_back(key);
    }
    // Parts with neither `on` nor keys stay out of the list.
    if (!timed.shown.empty() || !timed.keys.empty()) clip_.timed_.push_back(std::move(timed));
}

std::shared_ptr<DisplayObject> ArtBuilder::sibling(const ArtNode& art, const char* attribute) const
{
    const auto* found = clip_.find(art.get(attribute));
    if (!found) art.fail(std::string(attribute) + "=\"" + art.get(attribute) + "\" names no part above this one");
    return const_cast<DisplayObject*>(found)->shared_from_this();
}
