#include "Platforms.h"

#include <algorithm>
#include <cstdint>
#include <map>
#include <nlohmann/json.hpp>

#include "Guilds.h"
#include "Tables.h"

namespace {

using nlohmann::json;

struct Asked {
    Record account; ///< the player's account on the platform
    const std::string& portraits;
    World& world;
    const std::string& receiver;
};

json success(const json& details = "")
{
    return {"success", details.is_string() ? details : json(details.dump())};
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

/// A streamer's name on the platform is also the name of the streamer's clan.
json logInToStreaming(const Asked& asked)
{
    asked.account["logged_in"] = 1;
    const bool streams = asked.world.the("player")["broadcasts"] > 0;
    return success({{"USER_ID", 77}, {"NICKNAME", streams ? Guilds::fanClan(asked.world)["name"].text() : "rowan"}});
}

/// Sets the player's fan clan to the next one in the list. On the real platform, the player chooses the clan in a
/// dialog. Streamers keep their clan.
json chooseClan(const Asked& asked)
{
    if (asked.world.the("player")["broadcasts"] > 0) return {"error", "-1"};
    const int next = std::max<int>(asked.account["clan"], 1) + 1;
    asked.account["clan"] = Tables::find("clans", "id", next) ? next : 1;
    return logInToStreaming(asked);
}

/// Accepts only one invitation per month to the same friend.
json invite(const Asked& asked)
{
    constexpr int month = 31 * 24 * 3600;

    Record invitation = asked.world.find("invitation", "user", asked.receiver);
    if (invitation && invitation["remain"] > 0) return {"error", "-31"};
    if (!invitation) invitation = asked.world.add("invitation");
    invitation["user"] = asked.receiver;
    invitation["remain"].countDown(month);
    return success();
}

/// Returns friends who play the game and friends who don't. The latter are enough for the first reward for invitations,
/// although one of them has an unsupported phone.
json friends(const Asked& asked)
{
    const auto person = [&](std::uint64_t id, const char* name, const std::string& portrait, bool supported = true) {
        return json{{"user_id", id},
                    {"nickname", name},
                    {"profile_image_url", portrait.empty() ? "" : asked.portraits + portrait + "_frame.jpg"},
                    {"supported_device", supported}};
    };
    json not_playing = json::array();
    for (const char* name : {"Theo", "Ada", "Emil", "Clara", "Hugo", "Ida", "Jonas", "Lena", "Max", "Nora", "Paul"}) {
        const Record hero = Tables::rows("HeroModelList")[not_playing.size()];
        not_playing.push_back(person(31 + not_playing.size(), name, hero["image"].text()));
    }
    not_playing.push_back(person(31 + not_playing.size(), "Vera", "", false));
    return success({{"app_friends_info",
                     {person(12345678901234567890u, "Rowan", "hero/zeus"), person(22, "Mina", "hero/freya"),
                      person(23, "Kasimir von und zu Hohenstein", "")}},
                    {"friends_info", not_playing}});
}

} // namespace

std::string askPlatform(World& world, const std::string& question, const std::string& portraits,
                        const std::string& receiver)
{
    static const std::map<std::string, json (*)(const Asked&)> answers = {
        {"mirrin/has_token", hasToken},
        {"mirrin/login", logInToMessenger},
        {"mirrin/logout", logOut},
        {"mirrin/unregister", logOut},
        {"mirrin/friend", friends},
        {"mirrin/message", invite},
        {"ostrel/is_valid_token", hasToken},
        {"ostrel/login", logInToStreaming},
        {"ostrel/getuserinfo", logInToStreaming},
        {"ostrel/setclan", chooseClan},
        {"ostrel/logout", logOut},
        {"ostrel/unregister", logOut},
    };
    const auto answer = answers.find(question);
    if (answer == answers.end()) return R"(["error"])";
    return answer->second({world.the("platform_account"), portraits, world, receiver}).dump();
}
