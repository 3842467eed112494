#pragma once

#include <string>
#include <string_view>

/// What parts a sentence from the next one: nothing in Japanese and Chinese, nor where nothing has been said yet.
inline std::string blankAfter(std::string_view told)
{
    for (const char* end : {"\u3002", "\uff01", "\uff1f"})
        if (told.ends_with(end)) return "";
    return told.empty() ? "" : " ";
}
