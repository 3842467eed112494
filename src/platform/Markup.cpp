/*
 * Splits marked-up source into plain text and runs, the byte ranges of that text with a colour,
 * size or bold. Ordinary bytes are copied one by one, while readTag() and readEntity() try to
 * consume a whole construct. If they refuse, they leave the place unchanged, and the character is
 * copied as text. Opened tags wait in a list until their closing tag or the end of the source
 * turns them into runs.
 */
#include "platform/Markup.h"

#include <algorithm>
#include <charconv>
#include <map>

namespace {

std::string lower(std::string_view text)
{
    std::string result(text);
    // The lambda takes unsigned char because std::tolower() is undefined for negative values,
    // which bytes of UTF-8 can have as char.
    std::transform(result.begin(), result.end(), result.begin(), [](unsigned char c) { return char(std::tolower(c)); });
    return result;
}

/// Returns the value of `name=...` inside a tag, with or without quotes.
std::string attribute(const std::string& tag, const std::string& name)
{
    std::size_t place = tag.find(name);
    if (place == std::string::npos) return "";
    // Skips spaces as well as "=", so `size = "20"` works like `size="20"`.
    place = tag.find_first_not_of(" =", place + name.size());
    if (place == std::string::npos) return "";
    const char quote = tag[place];
    // An unquoted value ends at the next space. Without one, the count is huge, and substr() cuts
    // it at the end of the tag.
    if (quote != '\'' && quote != '"') return tag.substr(place, tag.find(' ', place) - place);
    return tag.substr(place + 1, tag.find(quote, place + 1) - place - 1);
}

// Encodes a code point as UTF-8. For example, 0xe9 gives the bytes 0xc3 0xa9. Zero, surrogates and
// numbers above 0x10ffff give an empty text, which readEntity() takes as a refusal.
std::string letter(std::uint32_t code)
{
    if (code == 0 || code > 0x10ffff || (code >= 0xd800 && code < 0xe000)) return "";
    if (code < 0x80) return {char(code)};
    if (code < 0x800) return {char(0xc0 | code >> 6), char(0x80 | (code & 63))};
    if (code < 0x10000) return {char(0xe0 | code >> 12), char(0x80 | (code >> 6 & 63)), char(0x80 | (code & 63))};
    return {char(0xf0 | code >> 18), char(0x80 | (code >> 12 & 63)), char(0x80 | (code >> 6 & 63)),
            char(0x80 | (code & 63))};
}

/// Returns the character of an entity, or an empty text if the entity is unknown.
std::string entity(std::string_view name)
{
    static const std::map<std::string_view, std::string> names = {{"lt", "<"},    {"gt", ">"},   {"amp", "&"},
                                                                  {"quot", "\""}, {"apos", "'"}, {"nbsp", "\u00a0"}};
    if (const auto known = names.find(name); known != names.end()) return known->second;
    if (!name.starts_with('#')) return "";
    const bool is_hex = name.starts_with("#x");
    std::uint32_t code = 0;
    // If no number can be read or it overflows, `code` stays 0 and letter() returns an empty text.
    std::from_chars(name.data() + (is_hex ? 2 : 1), name.data() + name.size(), code, is_hex ? 16 : 10);
    return letter(code);
}

class Reader {
public:
    explicit Reader(std::string_view source) : source_(source) {}

    Markup read()
    {
        while (place_ < source_.size()) {
            if (source_[place_] == '<' && readTag()) continue;
            if (source_[place_] == '&' && readEntity()) continue;
            result_.text += source_[place_++];
        }
        while (!open_.empty()) close(open_.size() - 1);
        // Runs are added when they close, so an inner run comes before its outer one. Sorting by
        // start puts the outer one first, but runs with the same start keep their closing order.
        std::stable_sort(result_.runs.begin(), result_.runs.end(),
                         [](const auto& a, const auto& b) { return a.start < b.start; });
        return std::move(result_);
    }

private:
    struct Open {
        std::string name;
        Markup::Run run;
    };

    bool readTag()
    {
        const std::size_t end = source_.find('>', place_);
        if (end == std::string_view::npos) return false;
        // Lower case lets names and attributes match in any spelling; the values are changed too.
        const std::string tag = lower(source_.substr(place_ + 1, end - place_ - 1));
        const bool closes = tag.starts_with('/');
        // `closes` counts as 0 or 1 here and skips the slash: both "/font" and "font color=red"
        // give "font".
        const std::string name = tag.substr(closes, tag.find_first_of(" /", closes) - closes);
        // In "a < b > c" the name is empty, so the "<" remains text.
        if (name.empty() || !std::isalpha(static_cast<unsigned char>(name[0]))) return false;
        place_ = end + 1;

        if (name == "br")
            result_.text += '\n';
        else if (closes)
            closeLast(name);
        else if (name == "font" || name == "b")
            open(name, tag);
        return true;
    }

    bool readEntity()
    {
        const std::size_t end = source_.find(';', place_);
        // Allows at most nine characters between "&" and ";", just enough for "#x10ffff".
        if (end == std::string_view::npos || end - place_ > 10) return false;
        const std::string letters = entity(source_.substr(place_ + 1, end - place_ - 1));
        if (letters.empty()) return false;
        result_.text += letters;
        place_ = end + 1;
        return true;
    }

    void open(const std::string& name, const std::string& tag)
    {
        // The start is an offset into the finished text, not into the source. close() sets the
        // end.
        Markup::Run run{result_.text.size(), 0, {}, {}, name == "b"};
        const std::string color = attribute(tag, "color"), size = attribute(tag, "size");
        std::uint32_t rgb = 0;
        if (color.starts_with('#') &&
            std::from_chars(color.data() + 1, color.data() + color.size(), rgb, 16).ec == std::errc())
            run.color = rgb;
        double units = 0;
        // Missing, unreadable and non-positive sizes leave the run without a size.
        if (std::from_chars(size.data(), size.data() + size.size(), units).ec == std::errc() && units > 0)
            run.size = std::min(units, 200.0);
        // A font tag without usable attributes is kept too, so that its closing tag doesn't close
        // an outer font.
        open_.push_back({name, run});
    }

    void closeLast(const std::string& name)
    {
        // Searches from the innermost tag outwards. Tags opened after the match stay open, so
        // overlapping tags work; a closing tag without a partner does nothing.
        for (std::size_t i = open_.size(); i-- > 0;)
            if (open_[i].name == name) return close(i);
    }

    void close(std::size_t place)
    {
        Markup::Run run = open_[place].run;
        open_.erase(open_.begin() + std::ptrdiff_t(place));
        run.end = result_.text.size();
        // The optionals are tested for presence, so black (0) still counts as a colour.
        if (run.end > run.start && (run.color || run.size || run.bold)) result_.runs.push_back(run);
    }

    std::string_view source_;
    std::size_t place_ = 0;
    Markup result_;
    std::vector<Open> open_;
};

} // namespace

Markup Markup::parse(std::string_view source)
{
    return Reader(source).read();
}
