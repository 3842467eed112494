#pragma once

#include <string>
#include <string_view>

/// Returns what separates a text from the next sentence: a space, but nothing after an empty text or after Japanese and
/// Chinese punctuation.
inline std::string blankAfter(std::string_view told)
{
    for (const char* end : {"\u3002", "\uff01", "\uff1f"})
        if (told.ends_with(end)) return "";
    return told.empty() ? "" : " ";
}
