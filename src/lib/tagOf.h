#pragma once

#include <string>

/// Converts a language code of the game to a standard language tag: "ch_hans" to "zh-cn".
inline std::string tagOf(const std::string& language)
{
    if (language == "ch_hans") return "zh-cn";
    if (language == "ch_hant") return "zh-tw";
    return language == "pt_br" ? "pt" : language;
}
