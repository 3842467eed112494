#include "Language.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <unordered_map>

#include "Files.h"
#include "lib/NumUtil.h"
#include "lib/StringUtil.h"
#include "lib/blankAfter.h"

namespace {

using Texts = std::unordered_map<std::string, std::string>;

constexpr std::string_view bar = " | ", end = " |", line_break = "`r";
constexpr const char* thousand = "1,000";        ///< translated, too, because languages separate thousands differently
constexpr std::string_view name_mark = "\u2060"; ///< an invisible character on both sides of an inserted name

bool isDigit(char c)
{
    return c >= '0' && c <= '9';
}

/// Whether the character at `at` is in a tag, such as a colour. Digits in tags aren't numbers to be replaced by "#".
bool isInTag(const std::string& text, std::size_t at)
{
    const std::size_t open = text.rfind('<', at);
    return open != std::string::npos && text.find('>', open) > at;
}

/// Whether the character at `at`, which follows a digit, is the separator in a number such as "12,500".
bool separates(const std::string& text, std::size_t at)
{
    return text[at] == ',' && at + 3 < text.size() && std::all_of(&text[at + 1], &text[at + 4], isDigit);
}

/// Replaces each number by "#", and adds it to `numbers`: "Floor 12" becomes "Floor #". Does the same with names, which
/// stand between two `name_mark` characters: they become "$#".
std::string takeNumbers(const std::string& text, std::vector<std::string>& numbers)
{
    std::string without;
    for (std::size_t at = 0; at < text.size(); ++at) {
        if (text.compare(at, name_mark.size(), name_mark) == 0) {
            const std::size_t to = std::min(text.find(name_mark, at + 1), text.size());
            numbers.push_back(text.substr(at, to - at));
            without += "$#";
            at = to + name_mark.size() - 1;
            continue;
        }
        const char c = text[at];
        const bool goes_on = without.ends_with('#') && !numbers.empty();
        const bool is_digit = isDigit(c) || (goes_on && separates(text, at));
        if (!is_digit || isInTag(text, at))
            without += c;
        else if (goes_on)
            numbers.back() += c;
        else {
            without += '#';
            numbers.emplace_back(1, c);
        }
    }
    return without;
}

/// Inserts the numbers into a text: "#" is replaced by the next number, "#2" by the second number.
std::string putNumbers(const std::string& text, const std::vector<std::string>& numbers)
{
    std::string whole;
    std::size_t next = 0;
    for (std::size_t at = 0; at < text.size(); ++at) {
        if (text[at] != '#' || isInTag(text, at)) {
            whole += text[at];
            continue;
        }
        if (at + 1 < text.size() && isDigit(text[at + 1])) next = std::size_t(text[++at] - '1');
        std::string number = next < numbers.size() ? numbers[next++] : "#";
        if (number.starts_with(name_mark)) {
            number.erase(0, name_mark.size());
            if (whole.ends_with('$')) whole.pop_back();
        }
        whole += number;
    }
    return whole;
}

std::vector<std::string> partsOf(const std::string& text)
{
    auto parts = StringUtil::split(text + " ", bar);
    // A text with several parts ends with a bar: `Sword | Bow |`. Texts without this bar come from old saved games, and
    // contain a translation: "Sword | 검". Use only the English part.
    if (!text.ends_with(end)) parts.resize(1);
    std::erase(parts, "");
    return parts;
}

Texts read(const std::filesystem::path& file)
{
    Texts texts;
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        line = StringUtil::replaceAll(line, line_break, "\n");
        if (const std::size_t end = line.find(bar); end != std::string::npos)
            texts[line.substr(0, end)] = line.substr(end + bar.size());
    }
    return texts;
}

const std::map<std::string, Texts>& dictionaries()
{
    static const std::map<std::string, Texts> all = [] {
        std::map<std::string, Texts> read_ones;
        for (const auto& entry : std::filesystem::directory_iterator(file("languages")))
            read_ones[entry.path().stem()] = read(entry.path());
        return read_ones;
    }();
    return all;
}

/// Separates thousands as a language does. In German, "12,500" becomes "12.500", because its file contains the line
/// "1,000 | 1.000".
void separateIn(const Texts& language, std::vector<std::string>& numbers)
{
    const auto own = language.find(thousand);
    if (own == language.end()) return;
    const std::string separator = own->second.substr(1, own->second.rfind("000") - 1);
    for (std::string& number : numbers)
        if (!number.starts_with(name_mark)) number = StringUtil::replaceAll(number, ",", separator);
}

} // namespace

std::string inLanguage(const std::string& text, const std::string& language)
{
    if (text.find(end) == std::string::npos) return text;
    const Texts& known = linesOf(language);
    std::string translated;
    for (const std::string& part : partsOf(text)) {
        std::vector<std::string> numbers;
        const std::string key = takeNumbers(part, numbers);
        separateIn(known, numbers);
        const auto own = known.find(key);
        translated += blankAfter(translated);
        const bool has_name = part.find(name_mark) != std::string::npos;
        translated +=
            own == known.end() && !has_name ? part : putNumbers(own == known.end() ? key : own->second, numbers);
    }
    return translated;
}

std::string withNames(const std::string& text, const std::vector<std::string>& names)
{
    std::string whole;
    for (const char c : text) {
        const auto place = std::size_t(c - '1');
        if (!whole.ends_with('$') || place >= names.size()) {
            whole += c;
            continue;
        }
        whole.pop_back();
        whole.append(name_mark).append(names[place]).append(name_mark);
    }
    return whole;
}

std::string withNumbers(const std::string& text, const std::vector<int>& numbers)
{
    std::vector<std::string> written;
    for (const int number : numbers) written.push_back(NumUtil::commaInt(number, ","));
    return putNumbers(text, written);
}

std::vector<std::string> linesFor(const std::string& text)
{
    std::vector<std::string> lines, numbers;
    if (text.find(end) != std::string::npos)
        for (const std::string& part : partsOf(text)) lines.push_back(takeNumbers(part, numbers));
    for (const std::string& number : numbers)
        if (number.find(',') != std::string::npos) lines.push_back(thousand);
    return lines;
}

const Texts& linesOf(const std::string& language)
{
    static const Texts none;
    const auto own = dictionaries().find(language);
    return own == dictionaries().end() ? none : own->second;
}

std::string asWritten(std::string text)
{
    if (text.starts_with('@')) text = "\u00a0" + text;
    for (std::size_t place = 0; (place = text.find(" |", place)) != std::string::npos;)
        text.replace(place, 1, "\u00a0");
    return text;
}

const std::vector<std::string>& languages()
{
    static const std::vector<std::string> all = [] {
        std::vector<std::string> codes{"en"};
        for (const auto& [code, texts] : dictionaries()) codes.push_back(code);
        return codes;
    }();
    return all;
}
