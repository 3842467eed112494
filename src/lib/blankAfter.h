#pragma once

#include <string>
#include <string_view>

/// Returns the separator between a text and the next sentence: a space, or nothing if the text is empty or ends with
/// Japanese or Chinese punctuation.
inline std::string blankAfter(std::string_view told)
{
    for (const char* end : {"\u3002", "\uff01", "\uff1f"})
        if (told.ends_with(end)) return "";
    return told.empty() ? "" : " ";
}
