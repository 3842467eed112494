/*
 * Keeps the texts of one language in a map from key to text, together with a font that is chosen
 * separately. setL() refills the map and then reads entries from it to set the number separator
 * and date format that other classes use, so numbers passed to g() follow the language only after
 * it has run. Each lookup goes through find(), which turns the line break marks into real
 * newlines, and filled() then puts the arguments in.
 */
#include "lib/L.h"

#include "lib/StringUtil.h"
#include "platform/TextField.h"
#include "platform/TimeUtil.h"

std::string L::l;

namespace {

constexpr std::string_view line_break = "`r";

std::map<std::string, std::string, std::less<>> texts;
TextFormat text_format;

/// The font of each language. Languages that aren't listed use FontKorean.
const std::map<std::string, std::string> fonts = {
    {"ch_hans", "FontArial"}, {"ch_hant", "FontArial"}, {"es", "FontArial"}, {"fr", "FontArial"}, {"hi", "FontHi"},
    {"ja", "FontArial"},      {"pt_br", "FontArial"},   {"th", "FontArial"}, {"tr", "FontArial"}, {"vi", "FontVi"},
};

} // namespace

void L::setL(const std::string& code, std::string_view content)
{
    l = code;
    texts.clear();
    while (true) {
        const std::size_t end = content.find('\t');
        const std::string_view record = content.substr(0, end);
        const std::size_t blank = record.find(' ');
        // A record without a space goes under the empty key, where a later one of the same kind
        // replaces it.
        if (blank == std::string_view::npos)
            texts.insert_or_assign("", std::string(record));
        else
            texts.insert_or_assign(std::string(record.substr(0, blank)), std::string(record.substr(blank + 1)));
        if (end == std::string_view::npos) break;
        content.remove_prefix(end + 1);
    }
    // The lookup needs the map filled above. Falling back to a comma keeps the previous language's
    // separator from staying in use.
    const std::string separator = find("UI_NUMBER_SEPARATOR");
    NumUtil::separator = separator.empty() ? "," : separator;
    if (const std::string format = find("UI_DATE_FORMAT"); !format.empty()) TimeUtil::date_format = format;
}

std::string L::find(const std::string& key)
{
    const auto entry = texts.find(key);
    if (entry == texts.end()) return "";
    return StringUtil::replaceAll(entry->second, line_break, "\n");
}

std::string L::filled(const std::string& key, const std::vector<std::string>& arguments)
{
    std::string text = find(key);
    // Find all placeholders before replacing any, because an argument may contain one, too, such as the name "Ann$2".
    std::map<std::size_t, std::size_t> places; ///< the numbers of the placeholders, by their positions in the text
    for (std::size_t number = 1; number <= arguments.size(); ++number)
        if (const std::size_t place = text.find("$" + std::to_string(number)); place != text.npos)
            places.emplace(place, number);
    // Replacing from the last position to the first keeps the earlier positions valid. In "$1 of
    // $2" with "10" and "25", position 6 is filled before position 0, which gives "10 of 25".
    for (auto at = places.rbegin(); at != places.rend(); ++at)
        text.replace(at->first, 1 + std::to_string(at->second).size(), arguments[at->second - 1]);
    return text;
}

void L::setFormat(const std::string& code)
{
    const auto font = fonts.find(code);
    text_format.font = font == fonts.end() ? "FontKorean" : font->second;
}

const TextFormat& L::getFormat()
{
    return text_format;
}

double L::allign_text(const TextField& field, double base_y)
{
    // In a field 40 high, a text of 18 is a single line and moves down by 10.
    const double height = field.height(), text = field.textHeight();
    return text <= height / 2 ? base_y + height / 4 : base_y;
}

double L::allign_text_three(const TextField& field, double base_y)
{
    // In a field 60 high, a text of 36 moves down by 10 and one of 18 by 20.
    const double height = field.height(), text = field.textHeight();
    if (text > 2 * height / 3) return base_y;
    return base_y + (text > height / 3 ? height / 6 : height / 3);
}

double L::allign_text_four(const TextField& field, double base_y)
{
    // In a field 80 high, texts of up to 60, 40 and 20 move down by 10, 20 and 30.
    const double height = field.height(), text = field.textHeight();
    if (text > 3 * height / 4) return base_y;
    if (text > height / 2) return base_y + height / 8;
    return base_y + (text > height / 4 ? height / 4 : 3 * height / 8);
}
