#pragma once

#include <map>
#include <string>

/// Which of the game's languages a device speaks that tells its language and its first locale: "zh-TW", or "en" and
/// "th-TH".
inline std::string languageOf(const std::string& device_language, const std::string& locale)
{
    static const std::map<std::string, std::string> by_language = {
        {"ko", "ko"}, {"zh-CN", "ch_hans"}, {"zh-TW", "ch_hant"}, {"ja", "ja"}, {"es", "es"},   {"de", "de"},
        {"ru", "ru"}, {"fr", "fr"},         {"it", "it"},         {"tr", "tr"}, {"pt", "pt_br"}};
    static const std::map<std::string, std::string> by_locale = {
        {"in-ID", "id"}, {"th-TH", "th"}, {"vi-VN", "vi"}, {"hi-IN", "hi"}};

    if (const auto known = by_language.find(device_language); known != by_language.end()) return known->second;
    const auto known = by_locale.find(locale);
    return known == by_locale.end() ? "en" : known->second;
}
