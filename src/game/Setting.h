#pragma once

#include <string>

/// Settings of the build. A settings file may change them for a run.
struct Setting {
    static inline std::string VERSION = "1.0.12"; ///< compared part by part with the server's minimum
    static inline std::string BUILD = "20261222-2100";
    static inline bool IS_IOS = false;          ///< the iOS edition's paths
    static inline bool IS_MIRRIN = false;       ///< the messenger platform's edition
    static inline bool IS_OSTREL = false;       ///< the streaming platform's edition
    static inline bool IS_TESSALY = true;       ///< the publisher's edition
    static inline bool IS_SERVICE_ENDED = true; ///< the title shows only the notice that the service is over

    static inline std::string MODULE_KEY;    ///< the public key that modules must be signed for, in hexadecimal digits
    static inline std::string PROMOTION_URL; ///< the publisher's cross-promotion service
    static inline std::string PLATFORM_URL;  ///< where the platforms answer, unless the device has them built in

    static inline std::string STORE_KEY;                                      ///< the store's public key for this game
    static inline std::string STORE_URL;                                      ///< a store beside the device's own
    static inline std::string ANALYTICS_ID, ANALYTICS_ID2, ANALYTICS_ID_TEST; ///< of the trackers

    static inline std::string MORE_GAME_URL_GOOGLEPLAY, MORE_GAME_URL_IOS; ///< the publisher's page in the stores
    static inline std::string ACHIEVEMENT_IDS; ///< the platform's names for level 5, 10, 15 and so on, parted by commas
    static inline std::string SOCIAL_URL;      ///< the game's page where its players meet
    static inline std::string APP_URL_GOOGLEPLAY, APP_URL_IOS; ///< where the stores have the game itself
    static inline std::string MIRRIN_INVITE_TEMPLATE; ///< which of the messenger's message templates invites a friend
};
