#pragma once

#include <string>

/// Returns the standard tag for one of the game's language codes: "zh-cn" for "ch_hans".
inline std::string tagOf(const std::string& language)
{
    if (language == "ch_hans") return "zh-cn";
    if (language == "ch_hant") return "zh-tw";
    return language == "pt_br" ? "pt" : language;
}
