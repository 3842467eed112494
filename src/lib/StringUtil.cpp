/*
 * Formats numbers for display and cleans, compares and divides UTF-8 texts. Functions that depend
 * on the kind of a character walk through the text with forEachLetter(), which repairs invalid
 * bytes first. The others work on the bytes directly and leave invalid ones as they are.
 */
#include "lib/StringUtil.h"

#include <glib.h>

#include <algorithm>
#include <iterator>
#include <memory>

#include "lib/NumUtil.h"

namespace {

using Text = std::unique_ptr<char, decltype(&g_free)>;

/// Returns whether a byte begins a UTF-8 character.
bool isFirst(char byte)
{
    // Continuation bytes have the bits 10xxxxxx. In "é", 0xC3 begins the character and 0xA9
    // continues it.
    return (byte & 0xc0) != 0x80;
}

// Calls `work` with each code point and its bytes. The bytes point into a repaired copy that is
// freed on return, so `work` must copy what it keeps.
template <class Work>
void forEachLetter(std::string_view text, const Work& work)
{
    const Text valid(g_utf8_make_valid(text.data(), gssize(text.size())), &g_free);
    for (const char *at = valid.get(), *next = at; *at; at = next) {
        next = g_utf8_next_char(at);
        work(g_utf8_get_char(at), std::string_view(at, next));
    }
}

bool isAccent(gunichar letter)
{
    const GUnicodeType type = g_unichar_type(letter);
    return type == G_UNICODE_NON_SPACING_MARK || type == G_UNICODE_ENCLOSING_MARK;
}

// Tabs and other control characters count too, so visible() turns each of them into a space.
bool breaksLine(gunichar letter)
{
    const GUnicodeType type = g_unichar_type(letter);
    return type == G_UNICODE_CONTROL || type == G_UNICODE_LINE_SEPARATOR || type == G_UNICODE_PARAGRAPH_SEPARATOR;
}

/// Returns whether a character is invisible, such as a direction mark, a zero-width space or a filler.
bool isInvisible(gunichar letter)
{
    constexpr gunichar empty[] = {0x034f, 0x115f, 0x1160, 0x2800, 0x3164, 0xffa0};
    return g_unichar_type(letter) == G_UNICODE_FORMAT || std::ranges::find(empty, letter) != std::end(empty);
}

/// Returns whether a character is a zero-width joiner or non-joiner. Indic scripts and some emoji need them.
bool joins(gunichar letter)
{
    return letter == 0x200c || letter == 0x200d;
}

} // namespace

std::string StringUtil::commaInt(long long value)
{
    return NumUtil::commaInt(value);
}

std::string StringUtil::gain(long long value)
{
    return value == 0 ? "" : (value > 0 ? "+" : "") + commaInt(value);
}

std::string StringUtil::rank(int rank)
{
    return rank > 0 ? commaInt(rank) : "-";
}

std::string StringUtil::outOf(long long count, long long most)
{
    return commaInt(count) + "/" + commaInt(most);
}

std::string StringUtil::trim(std::string_view text)
{
    std::string kept, gap;
    // `gap` holds back spaces and bars until another character proves that they aren't at the end.
    // For " a b| ", the first gap is dropped at "a", the second is added with "b", and the final
    // "| " is never added.
    forEachLetter(text, [&](gunichar letter, std::string_view bytes) {
        gap += bytes;
        if (letter == '|' || g_unichar_isspace(letter)) return;
        kept += kept.empty() ? bytes : gap;
        gap.clear();
    });
    return kept;
}

std::string StringUtil::visible(std::string_view text)
{
    std::string seen;
    int accents = 0;
    forEachLetter(text, [&](gunichar letter, std::string_view bytes) {
        constexpr int most_accents = 3; // accents on one letter; Hindi and Thai need up to three

        // Invisible characters leave the count unchanged, so placing them between accents doesn't
        // get round the limit. A letter with five accents keeps the first three.
        if (!isInvisible(letter)) accents = isAccent(letter) ? accents + 1 : 0;
        if (breaksLine(letter))
            seen += ' ';
        else if (accents <= most_accents && (!isInvisible(letter) || joins(letter)))
            seen += bytes;
    });
    return seen;
}

std::string StringUtil::folded(std::string_view text)
{
    std::string seen;
    forEachLetter(text, [&](gunichar letter, std::string_view bytes) {
        if (!isInvisible(letter)) seen += bytes;
    });
    // This normalization replaces full-width letters by ordinary ones and joins a letter with its
    // separate accent, so both spellings compare equal.
    const Text plain(g_utf8_normalize(seen.c_str(), -1, G_NORMALIZE_ALL_COMPOSE), &g_free);
    // The result is copied into a std::string before the temporary frees its buffer.
    return Text(g_utf8_casefold(plain.get(), -1), &g_free).get();
}

std::vector<std::string> StringUtil::words(std::string_view text)
{
    // The last element is the word being collected. It stays empty through a run of other
    // characters, so "go, it" gives two words, and a text without letters gives none.
    std::vector<std::string> words(1);
    forEachLetter(text, [&](gunichar letter, std::string_view bytes) {
        if (g_unichar_isalpha(letter))
            words.back() += bytes;
        else if (!words.back().empty())
            words.emplace_back();
    });
    if (words.back().empty()) words.pop_back();
    return words;
}

int StringUtil::countLetters(std::string_view text, int (*width)(unsigned char first))
{
    int sum = 0;
    for (const char byte : text)
        if (isFirst(byte)) sum += width(static_cast<unsigned char>(byte));
    return sum;
}

std::string StringUtil::cut(std::string_view text, std::size_t bytes)
{
    // After this check `bytes` is a valid index. The loop then steps back to the start of a
    // character: "aé" cut to 2 bytes gives "a".
    if (text.size() <= bytes) return std::string(text);
    while (bytes > 0 && !isFirst(text[bytes])) --bytes;
    return std::string(text.substr(0, bytes));
}

std::string StringUtil::replaceAll(std::string text, std::string_view what, std::string_view by)
{
    // Continues after the inserted text, so replacing "a" by "aa" ends. `what` must not be empty,
    // because an empty text is found at every position.
    for (std::size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += by.size())
        text.replace(at, what.size(), by);
    return text;
}

std::vector<std::string> StringUtil::split(std::string_view text, std::string_view separator)
{
    std::vector<std::string> pieces;
    // The separator must not be empty, or nothing would be removed and the loop wouldn't end.
    // "a,,b" split at "," gives "a", "" and "b", and an empty text gives one empty piece.
    for (std::size_t end; (end = text.find(separator)) != std::string_view::npos;
         text.remove_prefix(end + separator.size()))
        pieces.emplace_back(text.substr(0, end));
    pieces.emplace_back(text);
    return pieces;
}

std::string StringUtil::escapeMarkup(std::string_view text)
{
    std::string escaped;
    // Going byte by byte works because no byte of a longer UTF-8 character equals an ASCII
    // character.
    for (const char letter : text) {
        switch (letter) {
        case '<':
            escaped += "&lt;";
            break;
        case '>':
            escaped += "&gt;";
            break;
        case '&':
            escaped += "&amp;";
            break;
        default:
            escaped += letter;
        }
    }
    return escaped;
}
