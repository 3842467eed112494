/*
 * Sends the game's platform calls to one server and returns its answers through the `back_...`
 * hooks. The table `wires` pairs each call without arguments with a question and a handler. `ask`
 * sends the question and brings every answer into the same form, a list of three texts, so the
 * handlers can index it without checks.
 */
#include "game/client/plugin/Platforms.h"

#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/common/net/Request.h"
#include "platform/Http.h"
#include "platform/Json.h"
#include "platform/Uid.h"

namespace {

using Texts = InterDevice::Texts;             ///< the platform's answer: a status and two values
using Answered = void (*)(const Texts& told); ///< called with the answer; null if the game ignores it

void ask(const std::string& question, Answered answered)
{
    Http::act(Setting::PLATFORM_URL + "/" + question, Uid::createUID(), [answered](const HttpAnswer& answer) {
        constexpr std::size_t texts = 3;

        Texts told;
        // A failed request leaves the list empty. Elements that aren't strings are skipped, so
        // later texts move up: ["success", 5, "x"] gives "success" and "x".
        for (const Json::Value& text : answer.ok ? Json::read(answer.body) : Json::Value())
            if (text.is_string()) told.push_back(text.get<std::string>());
        if (told.empty()) told.emplace_back("error");
        // Fills up with empty texts or cuts off what exceeds three. A failed request thus gives
        // "error" and two empty texts.
        told.resize(texts);
        if (answered) answered(told);
    });
}

// Connects a call of the game with the path of its question on the server. `answered` stays null
// for calls such as logout, whose answer the game doesn't use.
struct Wire {
    Updater& call;
    const char* question;
    Answered answered = nullptr;
};

bool isYes(const Texts& told)
{
    // Anything but "1" counts as no, including "error".
    return told[0] == "1";
}

void messengerLogin(const Texts& told)
{
    InterDevice::back_mirrin_login.update(told[0], told[1]);
}

// Answers three calls, login, user info and clan, because the game expects all of them through
// `back_ostrel_login`.
void streamingLogin(const Texts& told)
{
    InterDevice::back_ostrel_login.update(told[0], told[1]);
}

// The registered callbacks refer to these elements, so the table must exist as long as the hooks
// can be triggered.
const Wire wires[] = {
    {InterDevice::call_mirrin_has_token, "mirrin/has_token",
     [](const Texts& told) { InterDevice::back_mirrin_has_token.update(isYes(told)); }},
    {InterDevice::call_mirrin_login, "mirrin/login", messengerLogin},
    {InterDevice::call_mirrin_logout, "mirrin/logout"},
    {InterDevice::call_mirrin_friend, "mirrin/friend",
     [](const Texts& told) { InterDevice::back_mirrin_friend.update(told[0], told[1]); }},
    {InterDevice::call_mirrin_unregister, "mirrin/unregister"},
    {InterDevice::call_ostrel_is_valid_token, "ostrel/is_valid_token",
     [](const Texts& told) { InterDevice::back_ostrel_is_valid_token.update(told[0]); }},
    {InterDevice::call_ostrel_login, "ostrel/login", streamingLogin},
    {InterDevice::call_ostrel_getuserinfo, "ostrel/getuserinfo", streamingLogin},
    {InterDevice::call_ostrel_setclan, "ostrel/setclan", streamingLogin},
    {InterDevice::call_ostrel_logout, "ostrel/logout"},
    {InterDevice::call_ostrel_unregister, "ostrel/unregister"},
};

void sendMessage(const std::string& user, const std::string& message_template)
{
    // Not in the table, because this call has arguments. They are encoded, so that special
    // characters in them can't break up the query.
    const Parameters message{{"user", user}, {"template", message_template}};
    ask("mirrin/message?" + message.encoded(),
        [](const Texts& told) { InterDevice::back_mirrin_message.update(told[0], told[1], told[2]); });
}

} // namespace

void Platforms::init()
{
    // Without a server address, no call is registered, so the game gets no answer at all, not even
    // "error".
    if (Setting::PLATFORM_URL.empty()) return;
    for (const Wire& wire : wires) wire.call.register_([&wire] { ask(wire.question, wire.answered); });
    InterDevice::call_mirrin_message.register_(sendMessage);
}
