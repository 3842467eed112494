#include "Language.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <unordered_map>

#include "Files.h"
#include "lib/StringUtil.h"

namespace {

using Texts = std::unordered_map<std::string, std::string>;

constexpr std::string_view bar = " | ", line_break = "`r";

bool isDigit(char c)
{
    return c >= '0' && c <= '9';
}

/// "Floor 12" is "Floor #" with the number 12.
std::string takeNumbers(const std::string& text, std::vector<std::string>& numbers)
{
    std::string without;
    for (const char c : text) {
        const bool goes_on = without.ends_with('#') && !numbers.empty();
        if (!isDigit(c))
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

std::string putNumbers(std::string text, const std::vector<std::string>& numbers)
{
    std::size_t place = 0;
    for (const std::string& number : numbers) {
        place = text.find('#', place);
        if (place == std::string::npos) break;
        text.replace(place, 1, number);
        place += number.size();
    }
    return text;
}

Texts read(const std::filesystem::path& file)
{
    Texts texts;
    std::ifstream lines(file);
    for (std::string line; std::getline(lines, line);) {
        for (std::size_t place; (place = line.find(line_break)) != std::string::npos;)
            line.replace(place, line_break.size(), "\n");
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

} // namespace

std::string inLanguage(const std::string& text, const std::string& language)
{
    static const std::vector<std::string> in_tables{"en", "ko", "de"};
    if (text.find(bar) == std::string::npos) return text;
    const auto parts = StringUtil::split(text, bar);
    const auto place = std::size_t(std::find(in_tables.begin(), in_tables.end(), language) - in_tables.begin());
    if (place < parts.size()) return parts[place];

    const auto dictionary = dictionaries().find(language);
    if (dictionary == dictionaries().end()) return parts[0];
    std::vector<std::string> numbers;
    const auto own = dictionary->second.find(takeNumbers(parts[0], numbers));
    return own == dictionary->second.end() ? parts[0] : putNumbers(own->second, numbers);
}

std::string asWritten(std::string text)
{
    if (text.starts_with('@')) text = "\u00a0" + text;
    for (std::size_t place = 0; (place = text.find(" |", place)) != std::string::npos;) text.replace(place, 1, "\u00a0");
    return text;
}

const std::vector<std::string>& languages()
{
    static const std::vector<std::string> all = [] {
        std::vector<std::string> codes{"en", "ko"};
        for (const auto& [code, texts] : dictionaries()) codes.push_back(code);
        return codes;
    }();
    return all;
}
