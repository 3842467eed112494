#include "Platforms.h"

#include <cstdint>
#include <map>
#include <nlohmann/json.hpp>

namespace {

using nlohmann::json;

struct Asked {
    Record account; ///< the player's, on the platform
    const std::string& portraits;
};

json success(const json& told = "")
{
    return {"success", told.is_string() ? told : json(told.dump())};
}

json hasToken(const Asked& asked)
{
    return {asked.account["logged_in"] ? "1" : "0"};
}

json logOut(const Asked& asked)
{
    asked.account["logged_in"] = 0;
    return success();
}

json logInToMessenger(const Asked& asked)
{
    asked.account["logged_in"] = 1;
    return success({{"user_id", "98765432109876543210"}, {"nick_name", "Ardent"}});
}

json logInToStreaming(const Asked& asked)
{
    asked.account["logged_in"] = 1;
    return success({{"USER_ID", 77}, {"NICKNAME", "rowan"}});
}

/// Some play, some don't, one of them on a phone that the game isn't made for.
json friends(const Asked& asked)
{
    const auto person = [&](std::uint64_t id, const char* name, const char* portrait, bool supported = true) {
        return json{{"user_id", id},
                    {"nickname", name},
                    {"profile_image_url", *portrait ? asked.portraits + portrait + ".jpg" : ""},
                    {"supported_device", supported}};
    };
    return success({{"app_friends_info",
                     {person(12345678901234567890u, "Rowan", "hero/zeus"), person(22, "Mina", "hero/freya"),
                      person(23, "Kasimir von und zu Hohenstein", "")}},
                    {"friends_info", {person(31, "Theo", "hero/heimdall"), person(32, "<b>Vera</b>", "", false)}}});
}

} // namespace

std::string askPlatform(World& world, const std::string& question, const std::string& portraits)
{
    static const std::map<std::string, json (*)(const Asked&)> answers = {
        {"mirrin/has_token", hasToken},
        {"mirrin/login", logInToMessenger},
        {"mirrin/logout", logOut},
        {"mirrin/unregister", logOut},
        {"mirrin/friend", friends},
        {"mirrin/message", [](const Asked&) { return success(); }},
        {"ostrel/is_valid_token", hasToken},
        {"ostrel/login", logInToStreaming},
        {"ostrel/getuserinfo", logInToStreaming},
        {"ostrel/setclan", logInToStreaming},
        {"ostrel/logout", logOut},
        {"ostrel/unregister", logOut},
    };
    const auto answer = answers.find(question);
    if (answer == answers.end()) return R"(["error"])";
    return answer->second({world.the("platform_account"), portraits}).dump();
}
