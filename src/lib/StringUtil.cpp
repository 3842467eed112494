#include "lib/StringUtil.h"

#include <algorithm>

#include "lib/NumUtil.h"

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

std::string StringUtil::trim(std::string_view text)
{
    constexpr std::string_view dropped = " \t\r\n\v\f|", wide_blank = "\u3000";
    while (!text.empty()) {
        if (dropped.find(text.front()) != std::string_view::npos)
            text.remove_prefix(1);
        else if (text.starts_with(wide_blank))
            text.remove_prefix(wide_blank.size());
        else
            break;
    }
    while (!text.empty()) {
        if (dropped.find(text.back()) != std::string_view::npos)
            text.remove_suffix(1);
        else if (text.ends_with(wide_blank))
            text.remove_suffix(wide_blank.size());
        else
            break;
    }
    return std::string(text);
}

std::string StringUtil::lower(std::string text)
{
    for (char& byte : text)
        if (byte >= 'A' && byte <= 'Z') byte = char(byte - 'A' + 'a');
    return text;
}

int StringUtil::letters(std::string_view text)
{
    return int(std::ranges::count_if(text, [](char byte) { return (byte & 0xc0) != 0x80; }));
}

std::vector<std::string> StringUtil::split(std::string_view text, std::string_view separator)
{
    std::vector<std::string> pieces;
    for (std::size_t end; (end = text.find(separator)) != std::string_view::npos;
         text.remove_prefix(end + separator.size()))
        pieces.emplace_back(text.substr(0, end));
    pieces.emplace_back(text);
    return pieces;
}

std::string StringUtil::escapeMarkup(std::string_view text)
{
    std::string escaped;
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
