#include "lib/StringUtil.h"

#include <glib.h>

#include <memory>

#include "lib/NumUtil.h"

namespace {

/// Of a letter's bytes; the others go on with it.
bool isFirst(char byte)
{
    return (byte & 0xc0) != 0x80;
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

std::string StringUtil::lower(std::string_view text)
{
    using Text = std::unique_ptr<char, decltype(&g_free)>;
    const Text valid(g_utf8_make_valid(text.data(), gssize(text.size())), &g_free);
    return Text(g_utf8_casefold(valid.get(), -1), &g_free).get();
}

int StringUtil::letters(std::string_view text, int (*width)(unsigned char first))
{
    int sum = 0;
    for (const char byte : text)
        if (isFirst(byte)) sum += width(static_cast<unsigned char>(byte));
    return sum;
}

std::string StringUtil::cut(std::string_view text, std::size_t bytes)
{
    if (text.size() <= bytes) return std::string(text);
    while (bytes > 0 && !isFirst(text[bytes])) --bytes;
    return std::string(text.substr(0, bytes));
}

std::string StringUtil::replaceAll(std::string text, std::string_view what, std::string_view by)
{
    for (std::size_t at = 0; (at = text.find(what, at)) != std::string::npos; at += by.size())
        text.replace(at, what.size(), by);
    return text;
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
