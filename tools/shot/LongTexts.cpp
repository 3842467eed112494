#include "LongTexts.h"

#include <glib.h>

#include <algorithm>
#include <cstdio>
#include <vector>

#include "Hands.h"
#include "Texts.h"
#include "platform/Container.h"
#include "platform/Stage.h"
#include "platform/TextField.h"

namespace {

// A text that is too long for its field may be drawn with smaller letters. Sizes are in pixels on a screen that is 720
// pixels high.
constexpr double smallest_scale = 0.75; ///< letters may shrink to 75 % of their normal size
constexpr double smallest_letters = 16; ///< letters must not become smaller than this
constexpr double large_letters = 24;    ///< very large letters may shrink even more, down to this size

constexpr double noticed = 1.04; ///< a text that is up to 4 % larger than its field counts as fitting

/// Returns whether a text has letters. Numbers and signs need no translation.
bool hasWords(const std::string& text)
{
    for (const char* at = text.c_str(); *at; at = g_utf8_next_char(at))
        if (g_unichar_isalpha(g_utf8_get_char(at))) return true;
    return false;
}

/// Returns the space that a text needs with the smallest allowed letters, divided by the space of its field.
double needs(const TextField& text)
{
    const TextField::Fit fit = text.fit();
    const double size = text.size() * (text.toStage({0, 1}).y - text.toStage({0, 0}).y);
    const double least = std::max(smallest_letters, std::min(large_letters, size * smallest_scale));
    const double shrunk = std::max(1.0, std::min(1.0, least / size) / fit.scale);
    return (text.lines() > 1 ? shrunk * shrunk : shrunk) * (fit.beyond > noticed ? fit.beyond : 1);
}

} // namespace

void LongTexts::look()
{
    look(Stage::root());
}

void LongTexts::look(const DisplayObject& object)
{
    if (!object.visible) return;
    if (const auto* container = dynamic_cast<const Container*>(&object))
        for (const auto& child : container->children()) look(*child);
    const auto* text = dynamic_cast<const TextField*>(&object);
    if (!text || !hasWords(text->text())) return;
    const TextField::Fit fit = text->fit();
    std::string faults;
    if (fit.breaks_word) faults += " breaks a word";
    if (fit.is_cut) faults += " is cut";
    if (fit.unknown) faults += " has letters without a font";
    const double too_long = 1 - 1 / needs(*text);
    if (too_long < 0.01 && faults.empty()) return;
    Text& worst = texts_[text->text()];
    if (worst.part.empty() || too_long > worst.too_long) worst = {too_long, faults, Hands::nameOf(text), text->text()};
}

void LongTexts::print() const
{
    std::vector<const Text*> texts;
    for (const auto& [shown, text] : texts_) texts.push_back(&text);
    std::ranges::stable_sort(texts, std::greater(), [](const Text* text) { return text->too_long; });
    for (const Text* text : texts)
        std::printf("%3.0f %%%s  %s  %s\n", 100 * text->too_long, text->faults.c_str(), text->part.c_str(),
                    Texts::lineOf(language_, text->shown).c_str());
}
