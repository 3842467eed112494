#pragma once

#include <map>
#include <string>
#include <vector>

#include "lib/Updater.h"

/// Connects the game with the device. The game triggers `call_...`, and a plug-in of the device answers through
/// `back_...`. `on_...` are events of the device. The comments list the arguments in parentheses. The calls of a
/// service do nothing in editions of the game without this service.
struct InterDevice {
    using Text = std::string;
    using Texts = std::vector<std::string>;
    using Prices = std::map<std::string, std::string>; ///< price of each product, by product code

    static inline double app_scale = 1, app_y_offset = 0;

    static inline Updater lib_init, on_back_button, on_activate, on_deactivate, goto_shutdown;
    static inline Updater on_unattended; ///< triggered when the window loses the keyboard focus
    static inline bool is_away = false;  ///< whether the window is in the background or has lost the focus

    // Store billing
    static inline UpdaterOf<Text, int, int> call_purchase; ///< (product code, price, player id)
    static inline UpdaterOf<Text, Text, Text>
        back_purchase;                       ///< ("success", data, signature), ("error", code, message) or ("cancel")
    static inline Updater call_google_check; ///< makes the store report purchases that weren't credited
    static inline UpdaterOf<Text> call_google_consume;        ///< (purchase id): reports that the purchase was credited
    static inline UpdaterOf<Texts> call_android_item_details; ///< (product codes): asks the store for prices
    static inline UpdaterOf<Prices> back_android_item_details;
    static inline Updater call_naver2_check;
    static inline UpdaterOf<Text> call_naver2_consume;
    static inline Updater call_ios_refresh;
    static inline UpdaterOf<Text> call_ios_finish_transaction;
    static inline UpdaterOf<Texts> call_apple_item_details;
    static inline UpdaterOf<Prices> back_apple_item_details;

    // Offerwall and promotions
    static inline UpdaterOf<Text, Text> call_tapjoy_setdata;        ///< (key, value)
    static inline UpdaterOf<Text, int> call_tapjoy_track_purchase;  ///< (product key, price)
    static inline UpdaterOf<Text> call_tapjoy_show_placement;       ///< (placement name)
    static inline UpdaterOf<Texts> call_tapjoy_show_placement_list; ///< (placement names)
    static inline UpdaterOf<Text> call_toast_set_user_id;           ///< (player id)
    static inline Updater call_toast_launch_promotion;
    static inline UpdaterOf<Text> back_toast_mission; ///< (mission code)

    // Mirrin messenger
    static inline Updater call_mirrin_has_token;
    static inline UpdaterOf<bool> back_mirrin_has_token;
    static inline Updater call_mirrin_login;
    static inline UpdaterOf<Text, Text> back_mirrin_login; ///< ("success", login data) or ("error")
    static inline Updater call_mirrin_logout;
    static inline Updater call_mirrin_friend;
    static inline UpdaterOf<Text, Text> back_mirrin_friend;        ///< ("success", friends as JSON) or ("error")
    static inline UpdaterOf<Text, Text> call_mirrin_message;       ///< (user id, template id)
    static inline UpdaterOf<Text, Text, Text> back_mirrin_message; ///< ("success") or ("error", code, message)
    static inline Updater call_mirrin_unregister;

    // Ostrel streaming. The first three calls are answered through `back_ostrel_login`
    static inline Updater call_ostrel_login, call_ostrel_getuserinfo, call_ostrel_setclan;
    static inline UpdaterOf<Text, Text> back_ostrel_login; ///< ("success", user as JSON), ("cancel") or ("error", code)
    static inline Updater call_ostrel_is_valid_token;
    static inline UpdaterOf<Text> back_ostrel_is_valid_token; ///< "1" if the token is valid
    static inline Updater call_ostrel_logout, call_ostrel_unregister;

    // Game services
    static inline Updater inter_call_googlegames_signin;
    static inline UpdaterOf<bool, Text> inter_call_back_googlegames_signin; ///< (whether signed in, player id)
    static inline Updater inter_call_googlegames_signout;
    static inline UpdaterOf<Text> inter_call_googlegames_unlock_achievement; ///< (achievement id)
    static inline Updater inter_call_googlegames_show_achieve;
    static inline UpdaterOf<Callback<Text>>
        call_apple_Authenticate;                                ///< calls back with the player id, empty on failure
    static inline UpdaterOf<Text> call_apple_reportAchievement; ///< (achievement id)
    static inline Updater call_apple_showAchievement;

    // Analytics
    static inline UpdaterOf<Text> call_google_analytics_send_tracker;            ///< (name of the opened screen)
    static inline UpdaterOf<Text> call_google_analytics_send_tracker_tessaly;    ///< (name of the opened screen)
    static inline UpdaterOf<Text, Text> call_google_analytics_send_eventTracker; ///< (category, action)
    static inline UpdaterOf<Text, Text> call_google_analytics_set_objectIap;     ///< (product key, store code)
    static inline UpdaterOf<Text, Text> call_google_analytics_send_commerceActionTracker; ///< (product key, store code)
    static inline UpdaterOf<Text> call_google_analytics_set_userId;                       ///< (player name)
};
