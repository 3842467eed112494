#pragma once

#include <array>
#include <string>

#include "platform/Storage.h"

/// Reads and saves the game's settings: the language, switches such as the one for music, and which menus show a badge
/// for new items.
class GameVarControl {
public:
    static constexpr std::array language_list = {"ch_hans", "ch_hant", "de", "en",    "es", "fr", "hi", "id",
                                                 "it",      "ja",      "ko", "pt_br", "ru", "th", "tr", "vi"};

    static std::string language_status;              ///< code of the language that the player has chosen
    static std::string not_in_capabilities_language; ///< the device's preferred locale
    static bool push_status;
    static bool notice_chk; ///< whether the promotion notices were requested during this run

    static const Storage::Values& getSO();
    static bool has(const std::string& key) { return getSO().contains(key); }
    static bool flag(const std::string& key, bool when_absent = false);
    static void save(const std::string& key, Storage::Value value); ///< also updates open screens, such as their badges

    static void initPush();
    static void toggleLanguage(const std::string& code); ///< takes effect at the next start
    static bool isLanguage(const std::string& code);
};
