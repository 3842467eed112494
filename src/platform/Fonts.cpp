#include "platform/Fonts.h"

#include <fontconfig/fontconfig.h>
#include <glib.h>

#include <map>

namespace {

std::map<std::string, Fonts::Faces> fonts;

std::string language;

FcPattern* match(const std::string& family)
{
    static std::map<std::string, FcPattern*> matches; // kept, as the letters belong to them
    auto& match = matches[family];
    if (match) return match;
    FcPattern* wanted = FcPatternCreate();
    FcPatternAddString(wanted, FC_FAMILY, reinterpret_cast<const FcChar8*>(family.c_str()));
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    match = FcFontMatch(nullptr, wanted, &result);
    FcPatternDestroy(wanted);
    return match;
}

bool speaks(const Fonts::Faces& faces)
{
    return (" " + faces.lacking + " ").find(" " + language + " ") == std::string::npos;
}

/// Signs may come from another face without being noticed.
bool isLetter(gunichar letter)
{
    return g_unichar_isalpha(letter);
}

bool covers(const std::string& family, const std::string& text)
{
    FcCharSet* letters = nullptr;
    FcPatternGetCharSet(match(family), FC_CHARSET, 0, &letters);
    for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at)) {
        const gunichar letter = g_utf8_get_char(at);
        if (letter > 127 && isLetter(letter) && !(letters && FcCharSetHasChar(letters, letter))) return false;
    }
    return true;
}

/// Amounts such as 1,512 and 12/80, whose signs must be told apart.
bool isNumber(const std::string& text)
{
    bool has_digit = false;
    for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at)) {
        const gunichar letter = g_utf8_get_char(at);
        if (isLetter(letter)) return false;
        has_digit = has_digit || g_unichar_isdigit(letter);
    }
    return has_digit;
}

} // namespace

void Fonts::setLanguage(const std::string& code)
{
    language = code;
}

void Fonts::add(const std::string& font, Faces faces)
{
    fonts[font] = std::move(faces);
}

Fonts::Choice Fonts::choose(const std::string& font, const std::string& role, const std::string& text)
{
    auto found = fonts.find(font);
    if (found == fonts.end()) found = fonts.begin();
    if (found == fonts.end()) return {"sans", false};
    const Faces& faces = found->second;
    if (role != "display") return {faces.reading, false};
    if (!faces.latin.empty() && isNumber(text)) return {faces.latin, true};
    if (faces.display != faces.reading && speaks(faces) && covers(faces.display, text)) return {faces.display, false};
    return {!faces.latin.empty() && covers(faces.latin, text) ? faces.latin : faces.reading, true};
}
