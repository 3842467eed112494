#include "lib/StringUtil.h"

#include "lib/NumUtil.h"

std::string StringUtil::commaInt(long long value)
{
    return NumUtil::commaInt(value);
}

std::string StringUtil::trim(std::string_view text)
{
    constexpr std::string_view dropped = " \t\r\n\v\f|";
    const std::size_t first = text.find_first_not_of(dropped);
    if (first == std::string_view::npos) return "";
    return std::string(text.substr(first, text.find_last_not_of(dropped) - first + 1));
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
