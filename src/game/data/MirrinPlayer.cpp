/*
 * Asks the messenger's platform code for friends and invitations, and keeps the profile and the
 * friends that come back as JSON. Both kinds of request go through askOnce() with the same
 * time-out, and their handlers store the result before they call the caller back. A pending
 * friend_callback is also the sign that a friend request is running, so the order in which it is
 * set and cleared matters.
 */
#include "game/data/MirrinPlayer.h"

#include <regex>
#include <utility>

#include "game/Setting.h"
#include "game/Ui.h"
#include "game/common/InterDevice.h"
#include "game/common/askOnce.h"
#include "game/data/PlayerScoped.h"
#include "lib/L.h"
#include "platform/Json.h"

std::string MirrinPlayer::nick_name, MirrinPlayer::user_id, MirrinPlayer::profile_image_url;
MirrinPlayer::Friends MirrinPlayer::app_friend_map, MirrinPlayer::friend_map;

namespace {

constexpr double patience = 20; ///< time-out for Mirrin's answers, in seconds

std::function<void(const std::string*)> friend_callback; ///< callback of the last `requestFriend()`
const PlayerScoped of_player(MirrinPlayer::nick_name, MirrinPlayer::user_id, MirrinPlayer::profile_image_url,
                             MirrinPlayer::app_friend_map, MirrinPlayer::friend_map, friend_callback);

/// Parses JSON with user ids. Reads the ids as strings, because they can have more digits than a JSON number can hold.
Json::Value parse(const std::string& json)
{
    // Puts quotes around bare ids: "user_id": 123 becomes "user_id": "123". An id that already has
    // quotes doesn't match and stays as it is.
    static const std::regex id("(user_id\"\\s*:\\s*)([0-9-]+)");
    return Json::read(std::regex_replace(json, id, "$1\"$2\""));
}

// A missing or null field gives an empty text. Other values that aren't strings are written as
// JSON, so the number 42 becomes "42".
std::string textOf(const Json::Value& object, const char* key)
{
    const auto value = object.find(key);
    if (value == object.end() || value->is_null()) return "";
    return value->is_string() ? value->get<std::string>() : value->dump();
}

// Only a JSON true counts; a missing field, a 1 or the text "true" gives false.
bool flagOf(const Json::Value& object, const char* key)
{
    const auto value = object.find(key);
    return value != object.end() && value->is_boolean() && value->get<bool>();
}

// Builds the map from one list of the answer; a missing list gives an empty map. If `ids` is
// given, the ids are appended to it in the order of the answer, such as "12,34".
MirrinPlayer::Friends friendsOf(const Json::Value& answer, const char* list, std::string* ids = nullptr)
{
    MirrinPlayer::Friends friends;
    if (!answer.is_object() || !answer.contains(list)) return friends;
    for (const auto& entry : answer[list]) {
        if (!entry.is_object()) continue;
        const std::string id = textOf(entry, "user_id");
        friends[id] = {id,
                       textOf(entry, "friend_nickname"),
                       textOf(entry, "nickname"),
                       textOf(entry, "profile_image_url"),
                       flagOf(entry, "message_blocked"),
                       flagOf(entry, "supported_device")};
        if (ids) *ids += (ids->empty() ? "" : ",") + id;
    }
    return friends;
}

void friendsAnswered(const std::string& status, const std::string& json)
{
    // Cleared before the call, so that the callback can start a new request and isAsking() is
    // already false. It is empty here if forget() has reset it in the meantime.
    const auto callback = std::exchange(friend_callback, {});
    std::string ids;
    if (status == "success") {
        const auto answer = parse(json);
        MirrinPlayer::app_friend_map = friendsOf(answer, "app_friends_info", &ids);
        MirrinPlayer::friend_map = friendsOf(answer, "friends_info");
    }
    // The pointer is valid only during the call. Success without friends gives an empty text,
    // while a failure gives null and leaves both maps as they were.
    if (callback) callback(status == "success" ? &ids : nullptr);
}

std::string invitationError(const std::string& code, const std::string& message)
{
    static const std::map<std::string, std::string> texts = {{"-9798", "UI_MIRRIN_TEXT_INVITE_MAINTENANCE"},
                                                             {"-32", "UI_MIRRIN_TEXT_INVITE_TOO_MANY"},
                                                             {"-31", "UI_MIRRIN_TEXT_INVITE_AGAIN"},
                                                             {"-17", "UI_MIRRIN_TEXT_INVITE_BLOCKED"}};
    // For this code the player sees the platform's own message; the other codes get a translated
    // text, with a general one for unknown codes.
    if (code == "-500") return message;
    const auto text = texts.find(code);
    return L::g(text == texts.end() ? "UI_MIRRIN_TEXT_INVITE_FAILED" : text->second);
}

} // namespace

void MirrinPlayer::setData(const std::string& login_json)
{
    const auto profile = parse(login_json);
    // An unreadable profile leaves the old values, while a field missing from a readable one
    // becomes empty.
    if (!profile.is_object()) return;
    nick_name = textOf(profile, "nick_name");
    user_id = textOf(profile, "user_id");
    profile_image_url = textOf(profile, "profile_image_url");
}

bool MirrinPlayer::isAsking()
{
    return friend_callback != nullptr;
}

void MirrinPlayer::requestFriend(std::function<void(const std::string*)> callback)
{
    // Must be read before the callback is stored, because storing it makes isAsking() true. During
    // a running request, the new callback just takes the place of the old one.
    const bool is_asked = isAsking();
    friend_callback = std::move(callback);
    if (!is_asked) askOnce(InterDevice::call_mirrin_friend, InterDevice::back_mirrin_friend, patience, friendsAnswered);
}

void MirrinPlayer::invite(const std::string& receiver, std::function<void(bool)> callback)
{
    const auto answered = [callback = std::move(callback)](const std::string& status, const std::string& code,
                                                           const std::string& message) {
        ui().removeLoading();
        if (status != "success") ui().tell(invitationError(code, message));
        // Called after success and failure alike, so the callback must not be empty.
        callback(status == "success");
    };
    const auto send = [&receiver] {
        InterDevice::call_mirrin_message.update(receiver, Setting::MIRRIN_INVITE_TEMPLATE);
    };
    ui().addLoading(); // one invitation at a time: Mirrin's answers don't name the friend
    askOnce(send, InterDevice::back_mirrin_message, patience, answered);
}
