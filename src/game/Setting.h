#pragma once

#include <string>

/// Settings of the build. A settings file can override them.
struct Setting {
    static inline std::string VERSION = "1.0.12"; ///< compared with the oldest version that the server accepts
    static inline std::string BUILD = "20261222-2100";
    static inline bool IS_IOS = false;          ///< edition for iOS
    static inline bool IS_MIRRIN = false;       ///< edition for the messenger Mirrin
    static inline bool IS_OSTREL = false;       ///< edition for the streaming platform Ostrel
    static inline bool IS_TESSALY = true;       ///< edition of the publisher Tessaly
    static inline bool IS_SERVICE_ENDED = true; ///< the title screen shows only the notice that the service has ended

    static inline std::string MODULE_KEY;    ///< public key that verifies the modules' signatures, hexadecimal
    static inline std::string PROMOTION_URL; ///< the publisher's cross-promotion service
    static inline std::string PLATFORM_URL;  ///< one server for both platforms, Mirrin and Ostrel; may be empty

    static inline std::string STORE_KEY; ///< the store's public key for this game
    static inline std::string STORE_URL; ///< address of a store server, for devices that have no app store
    static inline std::string ANALYTICS_ID, ANALYTICS_ID2, ANALYTICS_ID_TEST; ///< ids of the analytics trackers

    static inline std::string MORE_GAME_URL_GOOGLEPLAY, MORE_GAME_URL_IOS; ///< the publisher's page in the stores
    static inline std::string ACHIEVEMENT_IDS; ///< ids of the achievements for level 5, 10, 15 ..., separated by commas
    static inline std::string SOCIAL_URL;      ///< the game's page in a social network
    static inline std::string APP_URL_GOOGLEPLAY, APP_URL_IOS; ///< the game's own page in the stores
    static inline std::string MIRRIN_INVITE_TEMPLATE;          ///< id of the text of invitations, issued by Mirrin
};
