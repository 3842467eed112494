#pragma once

#include <string>

/// How others than this game call one of its languages: "zh-cn".
inline std::string tagOf(const std::string& language)
{
    if (language == "ch_hans") return "zh-cn";
    if (language == "ch_hant") return "zh-tw";
    return language == "pt_br" ? "pt" : language;
}
