/*
 * Replaces the handlers of two platforms' requests with fixed answers. Each `call_` signal of
 * InterDevice gets a handler that fires a `back_` signal before it returns, so the reply arrives
 * while the request is still being made. Earlier handlers are dropped first, so that only these
 * answers remain.
 */
#include "Platforms.h"

#include "game/common/InterDevice.h"
#include "game/main/Settings.h"

namespace {

// The first id exceeds the signed 64-bit range; the login answer below carries the same digits as
// a string. Some entries lack a picture or the supported_device flag.
constexpr const char* friends = R"({
"app_friends_info": [
 {"user_id": 12345678901234567890, "nickname": "Rowan", "profile_image_url": "PORTRAITS/hero/zeus.jpg", "supported_device": true},
 {"user_id": 22, "nickname": "Mina", "supported_device": true},
 {"user_id": 23, "nickname": "Kasimir von und zu Hohenstein", "profile_image_url": "PORTRAITS/nobody.jpg"}],
"friends_info": [
 {"user_id": 31, "nickname": "Theo", "supported_device": true},
 {"user_id": 32, "nickname": "<b>Vera</b>", "supported_device": false}]
})";

} // namespace

void standInForMessenger()
{
    for (Updater* call :
         {&InterDevice::call_mirrin_has_token, &InterDevice::call_mirrin_login, &InterDevice::call_mirrin_friend})
        call->unregisterAll();
    InterDevice::call_mirrin_has_token.register_([] { InterDevice::back_mirrin_has_token.update(true); });
    InterDevice::call_mirrin_login.register_(
        [] { InterDevice::back_mirrin_login.update("success", R"({"user_id": "12345678901234567890"})"); });
    InterDevice::call_mirrin_friend.register_([] {
        std::string answer = friends;
        const std::string place = "PORTRAITS", portraits = Settings::property.base_res_url.value_or("") + "images";
        // Continues behind the inserted text, so a base address that itself contains the word
        // can't cause an endless loop. Without a base address, "PORTRAITS/hero/zeus.jpg" becomes
        // "images/hero/zeus.jpg".
        for (std::size_t at = 0; (at = answer.find(place, at)) != std::string::npos; at += portraits.size())
            answer.replace(at, place.size(), portraits);
        InterDevice::back_mirrin_friend.update("success", answer);
    });
    InterDevice::call_mirrin_message.unregisterAll();
    InterDevice::call_mirrin_message.register_(
        [](const std::string&, const std::string&) { InterDevice::back_mirrin_message.update("success", "", ""); });
}

void standInForStreaming()
{
    const auto answer = [] {
        InterDevice::back_ostrel_login.update("success", R"({"USER_ID": 77, "NICKNAME": "rowan"})");
    };
    // Setting a clan or asking for user data gets the login answer too, with the same user.
    for (Updater* call :
         {&InterDevice::call_ostrel_login, &InterDevice::call_ostrel_getuserinfo, &InterDevice::call_ostrel_setclan}) {
        call->unregisterAll();
        call->register_(answer);
    }
    InterDevice::call_ostrel_is_valid_token.unregisterAll();
    InterDevice::call_ostrel_is_valid_token.register_([] { InterDevice::back_ostrel_is_valid_token.update("1"); });
}
