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

    /// Triggered by tests before they start another client. Empties all lists of callbacks.
    static inline Updater on_restart;

    /// A list of callbacks, which belong to one client.
    template <class... Args>
    struct Hook : UpdaterOf<Args...> {
        Hook()
        {
            on_restart.register_([this] { this->unregisterAll(); });
        }
    };

    static inline double app_scale = 1, app_y_offset = 0;

    static inline Hook<> lib_init, on_back_button, on_activate, on_deactivate, goto_shutdown;
    static inline Hook<> on_unattended; ///< triggered when the window loses the keyboard focus
    static inline bool is_away = false; ///< whether the window is in the background or has lost the focus

    // Store billing
    static inline Hook<Text, int, int> call_purchase; ///< (product code, price, player id)
    static inline Hook<Text, Text, Text>
        back_purchase;                      ///< ("success", data, signature), ("error", code, message) or ("cancel")
    static inline Hook<> call_google_check; ///< makes the store report purchases that weren't credited
    static inline Hook<Text> call_google_consume;        ///< (purchase id): reports that the purchase was credited
    static inline Hook<Texts> call_android_item_details; ///< (product codes): asks the store for prices
    static inline Hook<Prices> back_android_item_details;
    static inline Hook<> call_naver2_check;
    static inline Hook<Text> call_naver2_consume;
    static inline Hook<> call_ios_refresh;
    static inline Hook<Text> call_ios_finish_transaction;
    static inline Hook<Texts> call_apple_item_details;
    static inline Hook<Prices> back_apple_item_details;

    // Offerwall and promotions
    static inline Hook<Text, Text> call_tapjoy_setdata;        ///< (key, value)
    static inline Hook<Text, int> call_tapjoy_track_purchase;  ///< (product key, price)
    static inline Hook<Text> call_tapjoy_show_placement;       ///< (placement name)
    static inline Hook<Texts> call_tapjoy_show_placement_list; ///< (placement names)
    static inline Hook<Text> call_toast_set_user_id;           ///< (player id)
    static inline Hook<> call_toast_launch_promotion;
    static inline Hook<Text> back_toast_mission; ///< (mission code)

    // Mirrin messenger
    static inline Hook<> call_mirrin_has_token;
    static inline Hook<bool> back_mirrin_has_token;
    static inline Hook<> call_mirrin_login;
    static inline Hook<Text, Text> back_mirrin_login; ///< ("success", login data) or ("error")
    static inline Hook<> call_mirrin_logout;
    static inline Hook<> call_mirrin_friend;
    static inline Hook<Text, Text> back_mirrin_friend;        ///< ("success", friends as JSON) or ("error")
    static inline Hook<Text, Text> call_mirrin_message;       ///< (user id, template id)
    static inline Hook<Text, Text, Text> back_mirrin_message; ///< ("success") or ("error", code, message)
    static inline Hook<> call_mirrin_unregister;

    // Ostrel streaming. The first three calls are answered through `back_ostrel_login`
    static inline Hook<> call_ostrel_login, call_ostrel_getuserinfo, call_ostrel_setclan;
    static inline Hook<Text, Text> back_ostrel_login; ///< ("success", user as JSON), ("cancel") or ("error", code)
    static inline Hook<> call_ostrel_is_valid_token;
    static inline Hook<Text> back_ostrel_is_valid_token; ///< "1" if the token is valid
    static inline Hook<> call_ostrel_logout, call_ostrel_unregister;

    // Game services
    static inline Hook<> inter_call_googlegames_signin;
    static inline Hook<bool, Text> inter_call_back_googlegames_signin; ///< (whether signed in, player id)
    static inline Hook<> inter_call_googlegames_signout;
    static inline Hook<Text> inter_call_googlegames_unlock_achievement; ///< (achievement id)
    static inline Hook<> inter_call_googlegames_show_achieve;
    static inline Hook<Callback<Text>> call_apple_Authenticate; ///< calls back with the player id, empty on failure
    static inline Hook<Text> call_apple_reportAchievement;      ///< (achievement id)
    static inline Hook<> call_apple_showAchievement;

    // Analytics
    static inline Hook<Text> call_google_analytics_send_tracker;                     ///< (name of the opened screen)
    static inline Hook<Text> call_google_analytics_send_tracker_tessaly;             ///< (name of the opened screen)
    static inline Hook<Text, Text> call_google_analytics_send_eventTracker;          ///< (category, action)
    static inline Hook<Text, Text> call_google_analytics_set_objectIap;              ///< (product key, store code)
    static inline Hook<Text, Text> call_google_analytics_send_commerceActionTracker; ///< (product key, store code)
    static inline Hook<Text> call_google_analytics_set_userId;                       ///< (player name)
};
