// The local server keeps the player's game.

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <nlohmann/json.hpp>
#include <sstream>

#include "ClientTest.h"
#include "Mail.h"
#include "Players.h"
#include "platform/Http.h"

namespace {

/// A local server that keeps a game, until it is destroyed.
class GameServerProcess {
public:
    explicit GameServerProcess(const std::filesystem::path& folder)
    {
        const auto program = std::filesystem::path(std::getenv("KORVANTH_SETTINGS")).parent_path() / "local-server";
        const std::string settings = folder / "settings.json";
        std::filesystem::remove(settings);
        // It ends with the program that it runs, and that with this end of the pipe.
        pipe_ = ::popen((program.string() + " --world " + (folder / "world.xml").string() + " --settings " + settings +
                         " -- cat >/dev/null")
                            .c_str(),
                        "w");
        for (nlohmann::json values; address_.empty();) {
            values = nlohmann::json::parse(std::ifstream(settings), nullptr, false);
            if (values.is_object()) address_ = values["login_url"].get<std::string>() + "../game/";
        }
        address_.replace(address_.find("login/../"), 9, "");
    }
    ~GameServerProcess()
    {
        Http::reset(); // the server waits for open connections
        ::pclose(pipe_);
    }

    std::uint16_t port() const { return std::uint16_t(std::stoi(address_.substr(address_.rfind(':') + 1))); }

    std::string ask(const std::string& page, const std::string& name = "") const
    {
        std::string body = "?";
        bool answered = false;
        Http::act(address_ + page, name, [&](const HttpAnswer& answer) {
            body = answer.body;
            answered = true;
        });
        while (!answered) Http::wait(10);
        return body;
    }

private:
    std::FILE* pipe_;
    std::string address_;
};

std::string fieldOf(const std::string& answer, const std::string& name)
{
    const std::size_t place = answer.find("<" + name + ">") + name.size() + 2;
    return answer.substr(place, answer.find('<', place) - place);
}

using LocalServer = ClientTest;

TEST_F(LocalServer, GoesOnWhereThePlayerStopped)
{
    const auto world = storage / "world.xml";
    GameServerProcess(storage).ask("auth/doRegister?name=Rowan");
    EXPECT_THAT(GameServerProcess(storage).ask("auth/UserLogin"), testing::HasSubstr("<name>Rowan</name>"));

    std::ofstream(world) << "<world><player id='7' name='Sage' level='3'/></world>";
    const std::string older = GameServerProcess(storage).ask("auth/UserLogin");
    EXPECT_THAT(older, testing::HasSubstr("<name>Sage</name>"));
    EXPECT_THAT(older, testing::HasSubstr("<vip>2</vip>")) << "what it lacks comes from the start";

    std::ofstream(world) << "<world><player id='7' name='Sage' guild_id='4'/><player_guild grade='3'/>"
                            "<guild id='4' name='Lions'/><guild_member player_id='5001' player_name='Wren'/></world>";
    const std::string guild = GameServerProcess(storage).ask("guild/GuildMain");
    for (const char* kept :
         {"<name>Lions</name>", "<player_name>Wren</player_name>", "<master_name>Sage</master_name>"})
        EXPECT_THAT(guild, testing::HasSubstr(kept)) << "nor is its guild lost";

    std::ofstream(world) << "<world><pla";
    EXPECT_THAT(GameServerProcess(storage).ask("auth/UserLogin"), testing::HasSubstr("<name>Ardent</name>"));
    EXPECT_TRUE(std::filesystem::exists(world.string() + ".damaged"));
}

TEST_F(LocalServer, RefusesWhatItCantKeep)
{
    const GameServerProcess server(storage);
    const std::string before = server.ask("auth/UserLogin");
    std::filesystem::create_directory(storage / "world.xml.new"); // where it would write
    EXPECT_THAT(server.ask("town/doNormalTax"), testing::HasSubstr(">game_not_kept<"));
    std::filesystem::remove(storage / "world.xml.new");
    EXPECT_EQ(fieldOf(server.ask("auth/UserLogin"), "gold"), fieldOf(before, "gold"));
}

TEST_F(LocalServer, ActsOnceHoweverLateItIsAskedAgain)
{
    const auto collect = [](const GameServerProcess& server) {
        return fieldOf(server.ask("town/doNormalTax", "the first tax"), "gold");
    };
    std::string gold;
    {
        const GameServerProcess server(storage);
        gold = collect(server);
        for (int i = 0; i < 100; ++i)
            EXPECT_EQ(fieldOf(server.ask("auth/UserLogin", "refresh " + std::to_string(i)), "gold"), gold);
        EXPECT_EQ(collect(server), gold);
    }
    const GameServerProcess server(storage);
    EXPECT_EQ(collect(server), gold) << "nor does a server that was started anew pay twice";
    EXPECT_EQ(fieldOf(server.ask("auth/UserLogin"), "gold"), gold);
}

TEST_F(LocalServer, NobodyWaitsForYearsAfterTheDateWasAhead)
{
    constexpr double years = 10 * 365 * 24 * 3600.0;

    World world("returning");
    world.the("player")["ap_max"] = 100;
    for (const auto& [countdown, seconds] : {std::pair{"ap_update_remain", 200}, {"daily_remain", 3600}})
        world.the("player")[countdown].countDown(years + seconds);
    std::string kept = world.text();
    kept.insert(kept.find(" account"), " kept_at='" + std::to_string(secondsNow() + years) + "'");
    std::ofstream(storage / "world.xml") << kept;
    const std::string login = GameServerProcess(storage).ask("auth/UserLogin");
    EXPECT_LE(std::stoi(fieldOf(login, "ap_update_remain")), 200);
    EXPECT_LE(std::stoi(fieldOf(login, "daily_remain")), 3600);
}

/// Whoever was in a war finds it as it would be by now.
TEST_F(LocalServer, WarsGoOnWhenItIsStartedAnew)
{
    const auto fly = [&](double seconds) {
        std::stringstream kept;
        kept << std::ifstream(storage / "world.xml").rdbuf();
        std::string text = kept.str();
        for (const char* field : {"gathers=\"@", "starts=\"@"}) {
            const std::size_t from = text.find(field) + std::strlen(field), to = text.find('"', from);
            text.replace(from, to - from, std::to_string(std::stod(text.substr(from, to - from)) - seconds));
        }
        std::ofstream(storage / "world.xml") << text;
    };
    const std::string war = "../cq/cq/War?type=3&since=1";
    std::ofstream(storage / "world.xml") << "<world><player id='7' name='Sage' level='20'/><hero hero_id='111' "
                                            "level='9'/><conquest phase='open'/></world>";
    GameServerProcess(storage).ask("../cq/pre3/doJoin?type=3");
    fly(40);
    EXPECT_THAT(GameServerProcess(storage).ask(war + "&order=go+9+0"), testing::Not(testing::HasSubstr("refused")));
    fly(120);
    const GameServerProcess server(storage);
    EXPECT_THAT(server.ask(war), testing::HasSubstr("<time>1"));
    EXPECT_THAT(server.ask("../cq/cq/Enter?type=3"), testing::HasSubstr("<name>Sage<"));
}

TEST_F(LocalServer, SilentConnectionsHoldUpNobody)
{
    constexpr auto patience = std::chrono::seconds(30); // the server's own is a minute

    const GameServerProcess server(storage);
    std::vector<int> silent;
    sockaddr_in place{.sin_family = AF_INET, .sin_port = htons(server.port()), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    for (int i = 0; i < 40; ++i) {
        silent.push_back(::socket(AF_INET, SOCK_STREAM, 0));
        ASSERT_EQ(::connect(silent.back(), reinterpret_cast<sockaddr*>(&place), sizeof place), 0);
    }
    const auto start = std::chrono::steady_clock::now();
    EXPECT_THAT(server.ask("auth/UserLogin"), testing::HasSubstr("<name>Ardent</name>"));
    EXPECT_LT(std::chrono::steady_clock::now() - start, patience);
    for (const int connection : silent) ::close(connection);
}

TEST_F(LocalServer, TestsAloneMaySpoilIt)
{
    const GameServerProcess server(storage);
    EXPECT_THAT(server.ask("../local/seen"), testing::Not(testing::HasSubstr("game/")));
}

TEST_F(LocalServer, SpeaksThePlayersLanguage)
{
    const std::tuple<const char*, const char*, const char*> texts[] = {
        {"VipModelList", "en", "VIP 2: 4% off in the shop"}, {"VipModelList", "ko", "VIP 2: 상점 4% 할인"},
        {"VipModelList", "de", "VIP 2: 4% Rabatt im Laden"}, {"VipModelList", "fr", "VIP 2: 4% off in the shop"},
        {"DungeonModelList", "de", "Der Weinkeller"},        {"HeroModelList", "de", "Trifft alle im "},
    };
    const GameServerProcess server(storage);
    for (const auto& [table, language, text] : texts)
        EXPECT_THAT(server.ask(std::string("model/") + table + "?locale=" + language), testing::HasSubstr(text));
}

/// What a player writes is told as it stands, whatever the records' own signs mean.
TEST(Letters, ReachTheOtherPlayerOnce)
{
    World sender("returning"), other("returning");
    other.set("player.name=Wren");
    Players::find = [&](const World&, const std::string& name) { return name == "Wren" ? &other : nullptr; };
    const auto before = other.all("mail").size();
    EXPECT_TRUE(Mail::post(sender, "Wren", "Hello | Hallo", "@5 of us\nwait for you"));

    ASSERT_EQ(other.all("mail").size(), before + 1);
    pugi::xml_document told;
    other.all("mail").back().fill(told.append_child("mail"), "ko");
    const auto field = [&](const char* name) { return std::string(told.first_child().child_value(name)); };
    EXPECT_EQ(field("sender"), "Ardent");
    EXPECT_THAT(field("title"), testing::AllOf(testing::HasSubstr("Hello"), testing::HasSubstr("Hallo")));
    EXPECT_THAT(field("detail"), testing::HasSubstr("@5 of us\nwait"));
    EXPECT_THAT(field("summary"), testing::HasSubstr("@5 of us"));
    EXPECT_EQ(other.the("player")["unread"], 3);
}

} // namespace
