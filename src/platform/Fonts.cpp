#include "platform/Fonts.h"

#include <hb.h>
#include <pango/pangocairo.h>

#include <algorithm>
#include <map>
#include <vector>

namespace {

std::map<std::string, std::string> reading; ///< font families for plain text, by names such as "FontArial"
std::vector<std::pair<std::string, Fonts::Face>> displayed;

std::string language;

/// Returns the HarfBuzz font of a typeface, and caches it.
hb_font_t* letters(const std::string& face)
{
    static PangoContext* context = pango_font_map_create_context(pango_cairo_font_map_get_default());
    static std::map<std::string, PangoFont*> fonts;
    PangoFont*& font = fonts[face];
    if (!font) {
        PangoFontDescription* description = pango_font_description_from_string(face.c_str());
        pango_font_description_set_absolute_size(description, 100 * PANGO_SCALE);
        font = pango_context_load_font(context, description);
        pango_font_description_free(description);
    }
    return pango_font_get_hb_font(font);
}

bool belongs(const Fonts::Face& face)
{
    return (" " + face.languages + " ").find(" " + language + " ") != std::string::npos;
}

/// Returns whether a character is a letter or an accent. The typeface must contain all letters and accents of a text.
/// Nobody notices if a digit or a sign comes from another typeface.
bool isLetter(gunichar letter)
{
    return g_unichar_isalpha(letter) || g_unichar_ismark(letter);
}

/// Returns whether a font can draw a letter. Some fonts have empty glyphs for missing letters.
bool draws(hb_font_t* font, gunichar letter)
{
    hb_codepoint_t glyph = 0;
    hb_glyph_extents_t extents{};
    return hb_font_get_nominal_glyph(font, letter, &glyph) && hb_font_get_glyph_extents(font, glyph, &extents) &&
           extents.width != 0;
}

bool covers(const std::string& face, const std::string& text)
{
    for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at)) {
        const gunichar letter = g_utf8_get_char(at);
        if (letter > 127 && isLetter(letter) && !draws(letters(face), letter)) return false;
    }
    return true;
}

/// Returns whether the text is an amount, such as 1,512, 12/80 or x3.
bool isNumber(const std::string& text)
{
    bool has_digit = false;
    for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at)) {
        const gunichar letter = g_utf8_get_char(at);
        if (isLetter(letter) && letter != 'x') return false;
        has_digit = has_digit || g_unichar_isdigit(letter);
    }
    return has_digit;
}

} // namespace

void Fonts::setLanguage(const std::string& code)
{
    language = code;
}

void Fonts::addReading(const std::string& font, const std::string& family)
{
    reading[font] = family;
}

void Fonts::addDisplay(const std::string& name, Face face)
{
    const auto known = std::ranges::find(displayed, name, [](const auto& entry) { return entry.first; });
    if (known == displayed.end())
        displayed.emplace_back(name, std::move(face));
    else
        known->second = std::move(face);
}

Fonts::Choice Fonts::choose(const std::string& font, const std::string& role, const std::string& text)
{
    const auto found = reading.find(font);
    const std::string reads = found != reading.end() ? found->second
                              : reading.empty()      ? "sans"
                                                     : reading.begin()->second;
    for (const auto& [name, face] : displayed)
        if (name == role) return {face.family, face.swell, face.lift};
    if (role != "display") return {reads};

    const bool is_number = isNumber(text);
    const Face* chosen = nullptr;
    for (const auto& [name, face] : displayed) {
        if (face.numbers != is_number || !covers(face.family, text)) continue;
        if (!chosen || belongs(face)) chosen = &face;
        if (belongs(face)) break;
    }
    if (!chosen) return {.family = reads, .bold = true};
    return {chosen->family, chosen->swell, chosen->lift};
}
