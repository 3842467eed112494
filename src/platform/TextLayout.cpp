#include "platform/TextLayout.h"

#include "platform/Fonts.h"

namespace {

PangoContext* context()
{
    static PangoContext* the = [] {
        PangoContext* made = pango_font_map_create_context(pango_cairo_font_map_get_default());
        // Without hinting, the letters have the same positions at every resolution.
        cairo_font_options_t* options = cairo_font_options_create();
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
        pango_cairo_context_set_font_options(made, options);
        cairo_font_options_destroy(options);
        pango_context_set_round_glyph_positions(made, FALSE);
        return made;
    }();
    return the;
}

int pangoUnits(double units)
{
    return int(std::lround(units * PANGO_SCALE));
}

Rect rect(const PangoRectangle& r)
{
    return {double(r.x) / PANGO_SCALE, double(r.y) / PANGO_SCALE, double(r.width) / PANGO_SCALE,
            double(r.height) / PANGO_SCALE};
}

void paintWith(cairo_t* cairo, std::uint32_t rgb, double alpha = 1)
{
    cairo_set_source_rgba(cairo, (rgb >> 16 & 255) / 255.0, (rgb >> 8 & 255) / 255.0, (rgb & 255) / 255.0, alpha);
}

constexpr double smallest = 0.5; ///< the smallest scale of a text that shrinks to fit its field

/// Shortens a text that is far too long for its field, because its layout would take too much time.
void shorten(std::string& text, double size, double width, double height)
{
    constexpr double narrowest = 0.15; ///< width of the narrowest letter, relative to its height

    const double letter = size * smallest, lines = height / letter + 1;
    const auto most = std::size_t(lines * width / (letter * narrowest)) + 1;
    if (text.size() <= most) return; // a text has at most as many letters as bytes
    const char* end = text.c_str();
    for (std::size_t i = 0; i < most && *end; ++i) end = g_utf8_next_char(end);
    if (*end) text.replace(std::size_t(end - text.c_str()), std::string::npos, "…");
}

} // namespace

void TextField::setLanguage(const std::string& code)
{
    Fonts::setLanguage(code);
    pango_context_set_language(context(), pango_language_from_string(code.c_str()));
}

TextField::Layout::Layout(const Markup& content, const TextLook& look, const std::string& font, double field_width,
                          double field_height)
    : text(content.text), pango_(pango_layout_new(context())), look_(look)
{
    constexpr double step = 0.93;

    if (look.fit) shorten(text, look.size, field_width, field_height);

    const Fonts::Choice face = Fonts::choose(font, look.font, text);
    PangoFontDescription* description = pango_font_description_from_string(face.family.c_str());
    if (look.bold || face.bold) pango_font_description_set_weight(description, PANGO_WEIGHT_BOLD);

    const std::string letters = withBreakHints(look.wrap);
    pango_layout_set_text(pango_, letters.data(), int(letters.size()));
    if (look.wrap) {
        pango_layout_set_width(pango_, pangoUnits(field_width));
        pango_layout_set_wrap(pango_, look.fit ? PANGO_WRAP_WORD : PANGO_WRAP_WORD_CHAR);
    }
    if (look.cut) {
        pango_layout_set_width(pango_, pangoUnits(field_width));
        pango_layout_set_ellipsize(pango_, PANGO_ELLIPSIZE_END);
    }
    pango_layout_set_spacing(pango_, pangoUnits(look.leading));
    const PangoAlignment alignments[] = {PANGO_ALIGN_LEFT, PANGO_ALIGN_CENTER, PANGO_ALIGN_RIGHT};
    pango_layout_set_alignment(pango_, alignments[int(look.align)]);

    for (double next = 1; next >= smallest; next *= step) {
        scale = next;
        pango_font_description_set_absolute_size(description, look.size * scale * PANGO_SCALE);
        pango_layout_set_font_description(pango_, description);
        applyRuns(content, scale);
        measure();
        if (!look.fit || (width <= field_width && room() <= field_height)) break;
    }
    if (look.wrap && width > field_width) { // a word is wider than the field: break it
        pango_layout_set_wrap(pango_, PANGO_WRAP_WORD_CHAR);
        measure();
    }
    if (look.fit && look.wrap && look.align == TextLook::Align::Center) balance(field_width);
    pango_font_description_free(description);
    swell_ = face.swell * look.size * scale;
    if (lines == 1) lift = face.lift * look.size * scale;
}

/// Returns the text for Pango, with invisible characters that control the line breaks. Joiners keep Korean words
/// together: Pango would break them between any two syllables, which is hard to read. Words of more than 1000 letters
/// get invisible spaces, because Pango would take too long to break them. Pango's own attributes for line breaks are
/// much slower.
///
/// Keeps at most eight accents on a letter. The layout of thousands of accents would take seconds.
std::string TextField::Layout::withBreakHints(bool breaks)
{
    constexpr std::string_view gaps = " \n", joiner = "\u2060", gap = "\u200b";
    constexpr int longest_word = 1000, highest_pile = 8;
    const auto is_korean = [](char byte) { return byte >= '\xEA' && byte <= '\xED'; };

    std::string hinted;
    places_.reserve(text.size() + 1);
    char last = ' '; ///< the first byte of the previous letter
    int letters = 0; ///< letters since the last place where the line may break
    int pile = 0;    ///< accents on this letter
    for (std::size_t i = 0; i < text.size(); ++i) {
        const char byte = text[i];
        const bool begins_letter = (byte & '\xC0') != '\x80';
        if (begins_letter)
            pile = g_unichar_ismark(g_utf8_get_char_validated(&text[i], gssize(text.size() - i))) ? pile + 1 : 0;
        if (pile > highest_pile) {
            places_.push_back(guint(hinted.size()));
            continue;
        }
        if (begins_letter && breaks) {
            letters = gaps.find(byte) == gaps.npos ? letters + 1 : 0;
            if (letters > longest_word) {
                hinted += gap;
                letters = 1;
            } else if (letters > 1 && (is_korean(last) || is_korean(byte))) {
                hinted += joiner;
            }
            last = byte;
        }
        places_.push_back(guint(hinted.size()));
        hinted += byte;
    }
    places_.push_back(guint(hinted.size()));
    return hinted;
}

/// Converts a position in `text` to the position in the text that `withBreakHints()` has made for Pango. `fromPango()`
/// does the reverse.
guint TextField::Layout::toPango(std::size_t byte) const
{
    return places_[std::min(byte, text.size())];
}

std::size_t TextField::Layout::fromPango(int byte) const
{
    // Accents that Pango doesn't get have the same place as the character after them. Choose this character: it is the
    // last byte with this place.
    auto place = std::upper_bound(places_.begin(), places_.end(), guint(byte));
    if (place != places_.begin() && place[-1] == guint(byte)) --place;
    return std::size_t(place - places_.begin());
}

void TextField::Layout::applyRuns(const Markup& content, double scale)
{
    PangoAttrList* attributes = pango_attr_list_new();
    const auto add = [&](const Markup::Run& run, PangoAttribute* attribute) {
        attribute->start_index = toPango(run.start);
        attribute->end_index = toPango(run.end);
        pango_attr_list_insert(attributes, attribute);
    };
    for (const Markup::Run& run : content.runs) {
        if (run.color) {
            const auto channel = [&](int shift) { return guint16((*run.color >> shift & 255) * 257); };
            add(run, pango_attr_foreground_new(channel(16), channel(8), channel(0)));
        }
        if (run.size) add(run, pango_attr_size_new_absolute(pangoUnits(*run.size * scale)));
        if (run.bold) add(run, pango_attr_weight_new(PANGO_WEIGHT_BOLD));
    }
    pango_layout_set_attributes(pango_, attributes);
    pango_attr_list_unref(attributes);
}

void TextField::Layout::measure()
{
    PangoRectangle logical;
    pango_layout_get_extents(pango_, nullptr, &logical);
    width = double(logical.width) / PANGO_SCALE;
    height = double(logical.height) / PANGO_SCALE;
    lines = pango_layout_get_line_count(pango_);
}

/// Makes the lines of a short text equally long, so that the last line doesn't contain only a word or a syllable.
void TextField::Layout::balance(double field_width)
{
    constexpr int most = 4, steps = 5;

    const int count = lines;
    if (count == 1 || count > most || width > field_width) return;
    double narrow = width / 2, wide = field_width;
    const auto tryWidth = [&](double tried) {
        pango_layout_set_width(pango_, pangoUnits(tried));
        measure();
        return lines == count && width <= tried;
    };
    for (int step = 0; step < steps; ++step) {
        const double middle = (narrow + wide) / 2;
        (tryWidth(middle) ? wide : narrow) = middle;
    }
    tryWidth(wide);
    indent = (field_width - wide) / 2;
}

/// Returns the height that the field must have. A single line needs less than its full height, because its accents may
/// extend beyond the field.
double TextField::Layout::room() const
{
    constexpr double latin = 1.37; ///< height of a line of Latin letters, relative to the font size

    if (lines > 1) return height + 2 * look_.outline + look_.shadow;
    return std::min(height, latin * look_.size * scale);
}

Rect TextField::Layout::caret(std::size_t byte) const
{
    PangoRectangle place;
    pango_layout_get_cursor_pos(pango_, int(toPango(byte)), &place, nullptr);
    return rect(place);
}

std::size_t TextField::Layout::byteAt(Point in_text) const
{
    int index = 0, trailing = 0;
    pango_layout_xy_to_index(pango_, pangoUnits(in_text.x), pangoUnits(in_text.y), &index, &trailing);
    const char* at = text.c_str() + fromPango(index);
    while (trailing-- > 0 && *at) at = g_utf8_next_char(at);
    return std::size_t(at - text.c_str());
}

std::vector<Rect> TextField::Layout::linesOf(std::size_t from, std::size_t to) const
{
    std::vector<Rect> covered;
    PangoLayoutIter* iter = pango_layout_get_iter(pango_);
    do {
        PangoLayoutLine* line = pango_layout_iter_get_line_readonly(iter);
        const int first = std::max(int(toPango(from)), line->start_index),
                  end = std::min(int(toPango(to)), line->start_index + line->length);
        if (first >= end) continue;
        int* ranges = nullptr;
        int count = 0;
        PangoRectangle place;
        pango_layout_iter_get_line_extents(iter, nullptr, &place);
        pango_layout_line_get_x_ranges(line, first, end, &ranges, &count);
        for (int i = 0; i < 2 * count; i += 2) {
            const int left = std::max(ranges[i], place.x), right = std::min(ranges[i + 1], place.x + place.width);
            covered.push_back(rect({left, place.y, right - left, place.height}));
        }
        g_free(ranges);
    } while (pango_layout_iter_next_line(iter));
    pango_layout_iter_free(iter);
    return covered;
}

bool TextField::Layout::breaksWord() const
{
    int count = 0;
    const PangoLogAttr* letters = pango_layout_get_log_attrs_readonly(pango_, &count);
    const char* text = pango_layout_get_text(pango_);
    for (int line = 1; line < lines; ++line) {
        const int start = pango_layout_get_line_readonly(pango_, line)->start_index;
        const auto letter = g_utf8_pointer_to_offset(text, text + start);
        if (letter < count && !letters[letter].is_line_break) return true;
    }
    return false;
}

Rect TextField::Layout::ink() const
{
    PangoRectangle drawn;
    pango_layout_get_extents(pango_, &drawn, nullptr);
    const Rect letters = rect(drawn);
    if (letters.empty()) return {};
    const double around = look_.outline + swell_ + 1, below = look_.shadow;
    return {letters.x - around, letters.y - around, letters.width + 2 * around, letters.height + 2 * around + below};
}

/// Makes the letters thicker and rounder, by drawing a line along their edges. `color` is used for letters without a
/// colour of their own.
void TextField::Layout::strokeLetters(cairo_t* cairo, std::uint32_t color) const
{
    cairo_set_line_width(cairo, 2 * swell_);
    cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
    PangoLayoutIter* iter = pango_layout_get_iter(pango_);
    do {
        const PangoLayoutRun* run = pango_layout_iter_get_run_readonly(iter);
        if (!run) continue; // the end of a line
        paintWith(cairo, color);
        for (const GSList* at = run->item->analysis.extra_attrs; at; at = at->next)
            if (const auto* own = pango_attribute_as_color(static_cast<PangoAttribute*>(at->data));
                own && own->attr.klass->type == PANGO_ATTR_FOREGROUND)
                cairo_set_source_rgb(cairo, own->color.red / 65535.0, own->color.green / 65535.0,
                                     own->color.blue / 65535.0);
        PangoRectangle place;
        pango_layout_iter_get_run_extents(iter, nullptr, &place);
        cairo_move_to(cairo, double(place.x) / PANGO_SCALE,
                      double(pango_layout_iter_get_run_baseline(iter)) / PANGO_SCALE);
        pango_cairo_glyph_string_path(cairo, run->item->analysis.font, run->glyphs);
        cairo_stroke(cairo);
    } while (pango_layout_iter_next_run(iter));
    pango_layout_iter_free(iter);
}

void TextField::Layout::draw(cairo_t* cairo, std::uint32_t color) const
{
    const auto stroke = [&](std::uint32_t rgb, double alpha) {
        cairo_move_to(cairo, 0, 0);
        pango_cairo_layout_path(cairo, pango_);
        paintWith(cairo, rgb, alpha);
        cairo_set_line_width(cairo, 2 * (look_.outline + swell_));
        cairo_set_line_join(cairo, CAIRO_LINE_JOIN_ROUND);
        cairo_stroke_preserve(cairo);
        cairo_fill(cairo);
    };
    if (look_.shadow > 0) {
        cairo_save(cairo);
        cairo_translate(cairo, 0, look_.shadow);
        stroke(look_.outline_color, 0.55);
        cairo_restore(cairo);
    }
    if (look_.outline > 0) stroke(look_.outline_color, 1);
    paintWith(cairo, color);
    if (swell_ > 0) strokeLetters(cairo, color);
    cairo_move_to(cairo, 0, 0);
    pango_cairo_show_layout(cairo, pango_);
}
