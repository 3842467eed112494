// The local server: its saved games, and the rules of the game.

#include <arpa/inet.h>
#include <gmock/gmock.h>
#include <poll.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <fstream>
#include <map>
#include <memory>
#include <nlohmann/json.hpp>
#include <set>

#include "Actions.h"
#include "Calendar.h"
#include "Campaign.h"
#include "Chat.h"
#include "ClientTest.h"
#include "Files.h"
#include "Mail.h"
#include "Players.h"
#include "Rules.h"
#include "Stages.h"
#include "Tables.h"
#include "platform/FileUtil.h"
#include "platform/Http.h"

namespace {

// The server's program lies in the same folder as the settings file that the environment variable
// names. The variable must be set, because a path can't be made from a null pointer.
std::string serverProgram()
{
    return std::filesystem::path(std::getenv("KORVANTH_SETTINGS")).parent_path() / "local-server";
}

/// A local server with a saved game. It runs until this object is destroyed.
class GameServerProcess {
public:
    // Returns when the server can take requests, or throws with the text that the server has
    // written to `told`. `words` are further options, which the shell splits at the spaces.
    explicit GameServerProcess(const std::filesystem::path& folder, const std::string& words = "")
    {
        // An earlier server may have left its settings in the same folder. Unless they are
        // removed, the loop below would take the old address for the new one.
        const std::string settings = folder / "settings.json";
        std::filesystem::remove(settings);
        // The server starts `cat`, and runs until `cat` ends. `cat` ends when the destructor closes the pipe.
        pipe_ = ::popen((serverProgram() + " --world " + (folder / "world.xml").string() + " --settings " + settings +
                         " " + words + " 2>" + (folder / "told").string() + " -- cat >/dev/null")
                            .c_str(),
                        "we");
        // No event is requested, but `poll()` reports errors in any case. Writing end of a pipe
        // gets one as soon as no process holds the reading end any more.
        pollfd end{::fileno(pipe_), 0, 0}; // `poll()` reports when the server has ended
        for (int waits = 0; address_.empty(); ++waits) {
            if (::poll(&end, 1, 10) > 0 || waits == most_waits)
                throw std::runtime_error("the local server doesn't start: " + FileUtil::read(folder / "told"));
            // While the file is missing or only half written, parsing gives an invalid value
            // instead of an exception, and the loop tries again.
            const auto values = nlohmann::json::parse(std::ifstream(settings), nullptr, false);
            if (values.is_object()) address_ = values["login_url"].get<std::string>() + "../game/";
        }
        // Shortens ".../login/../game/" to ".../game/". Requests outside the game's folder
        // therefore begin with "../" in the tests.
        address_.replace(address_.find("login/../"), 9, "");
    }
    // `pclose()` waits until the command has ended. Many tests rely on this: in
    // `GameServerProcess(storage).ask(...)`, the temporary server is gone at the end of the
    // statement, so the next line can read or replace its files.
    ~GameServerProcess() { ::pclose(pipe_); } // the server ends although the test's connections are open

    // Takes what follows the last colon. `stoi()` stops at the slash behind the number.
    std::uint16_t port() const { return std::uint16_t(std::stoi(address_.substr(address_.rfind(':') + 1))); }

    // Sends one request and keeps the connection code running until its answer has come. `name`
    // identifies an action: a request that repeats a name counts as the same action, as
    // `RepeatedActionIsCarriedOutOnce` shows.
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
    /// How many times the constructor waits ten milliseconds for the server to start: up to a minute in all.
    static constexpr int most_waits = 6000;

    std::FILE* pipe_;
    std::string address_;
};

// Returns the text of the first element with this name: "500" for `gold` in "<gold>500</gold>".
// The 2 stands for the angle brackets of the opening tag. The element must exist, since the result
// of the search isn't checked.
std::string fieldOf(const std::string& answer, const std::string& name)
{
    const std::size_t place = answer.find("<" + name + ">") + name.size() + 2;
    return answer.substr(place, answer.find('<', place) - place);
}

using LocalServer = ClientTest;

TEST_F(LocalServer, ContinuesTheSavedGame)
{
    const auto world = storage / "world.xml";
    // The first server ends with this statement, so the name can reach the second server only
    // through the file.
    GameServerProcess(storage).ask("auth/doRegister?name=Rowan");
    EXPECT_THAT(GameServerProcess(storage).ask("auth/UserLogin"), testing::HasSubstr("<name>Rowan</name>"));

    // A file with very few values, as if later additions to the game were missing from it.
    std::ofstream(world) << "<world><player id='7' name='Sage' level='3'/></world>";
    const std::string older = GameServerProcess(storage).ask("auth/UserLogin");
    EXPECT_THAT(older, testing::HasSubstr("<name>Sage</name>"));
    EXPECT_THAT(older, testing::HasSubstr("<vip>2</vip>")) << "missing values must come from a new game";

    // The guild is spread over four records that refer to each other. The name of its master isn't
    // stored in the guild, but has to come from the player.
    std::ofstream(world) << "<world><player id='7' name='Sage' guild_id='4'/><player_guild grade='3'/>"
                            "<guild id='4' name='Lions'/><guild_member player_id='5001' player_name='Wren'/></world>";
    const std::string guild = GameServerProcess(storage).ask("guild/GuildMain");
    for (const char* kept :
         {"<name>Lions</name>", "<player_name>Wren</player_name>", "<master_name>Sage</master_name>"})
        EXPECT_THAT(guild, testing::HasSubstr(kept)) << "the guild must be kept, too";
    // XML doesn't allow this control character, yet the game must be loaded and not be treated as
    // damaged.
    std::ofstream(world) << "<world account='\x07'><player name='Tamsin'/></world>";
    EXPECT_THAT(GameServerProcess(storage).ask("auth/UserLogin"), testing::HasSubstr("<name>Tamsin</name>"));

    // A file that breaks off can't be continued. The server begins a new game, whose player is
    // called Ardent, and sets the damaged file aside.
    for (const std::string damaged : {"<world><pla", "<worl"}) {
        std::ofstream(world) << damaged;
        EXPECT_THAT(GameServerProcess(storage).ask("auth/UserLogin"), testing::HasSubstr("<name>Ardent</name>"));
    }
    EXPECT_EQ(FileUtil::read(world.string() + ".damaged"), "<world><pla");
    // The second damaged file gets a number, so that it doesn't overwrite the first.
    EXPECT_EQ(FileUtil::read(world.string() + ".damaged-2"), "<worl");
}

TEST_F(LocalServer, RefusesAPortThatIsInUse)
{
    const GameServerProcess server(storage);
    // The second server gets a folder of its own, so the port is the only thing that the two can
    // quarrel about.
    const auto elsewhere = storage / "elsewhere";
    std::filesystem::create_directory(elsewhere);
    const auto startAnother = [&] { GameServerProcess(elsewhere, "--port " + std::to_string(server.port())); };
    EXPECT_THAT(startAnother, testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("is taken")));
}

TEST_F(LocalServer, KeepsTheOldGameWhenANewOneBegins)
{
    // Starts a new game and names it with a second server, which continues the game just begun.
    // After three rounds, Tamsin's game is the current one, Rowan's is number 1 and Sage's is
    // number 2.
    const auto begin = [this](const std::string& name) {
        GameServerProcess(storage, "--new").ask("auth/UserLogin");
        GameServerProcess(storage).ask("auth/doRegister?name=" + name);
    };
    for (const char* name : {"Rowan", "Sage", "Tamsin"}) begin(name);

    // Choosing a game swaps it with the current one, which takes over its number. "--game 1"
    // brings Rowan and makes Tamsin number 1. "--game 2" then brings Sage and makes Rowan number
    // 2. The next "--game 1" brings Tamsin, and the last "--game 2" brings Rowan and leaves Tamsin
    // at 2. An empty entry continues the current game.
    const std::pair<const char*, const char*> goes_on[] = {
        {"", "Tamsin"},       {"--game 1", "Rowan"},  {"", "Rowan"},
        {"--game 2", "Sage"}, {"--game 1", "Tamsin"}, {"--edition ostrel --game 2", "Rowan"}};
    // Saved games are files that end in ".xml". The server must ignore a folder with such a name.
    std::filesystem::create_directory(storage / "his own.xml");
    std::set<std::string> numbers;
    std::string before = "Tamsin";
    for (const auto& [words, name] : goes_on) {
        const std::string game = GameServerProcess(storage, words).ask("auth/UserLogin");
        EXPECT_EQ(fieldOf(game, "name"), name) << words;
        numbers.insert(fieldOf(game, "id"));
        const std::string told = FileUtil::read(storage / "told");
        // Because of the swap, the option that was just used is also the way back.
        EXPECT_THAT(told, testing::HasSubstr(words)) << "the output must say how to return to the other game";
        if (name != before) EXPECT_THAT(told, testing::HasSubstr(before));
        before = name;
    }
    // There is no game 3. The error must list the games that can be chosen, and Tamsin is at
    // number 2 after the swaps above.
    EXPECT_THAT([this] { GameServerProcess(storage, "--game 3"); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("--game 2  Tamsin (level 1)")));
    {
        const GameServerProcess server(storage);
        // Leaving the game and logging in again must begin another game within the running server,
        // with a new id.
        server.ask("auth/GameLeave");
        server.ask("../login/Login");
        numbers.insert(fieldOf(server.ask("auth/UserLogin"), "id"));
    }
    numbers.insert(fieldOf(GameServerProcess(storage, "--new").ask("auth/UserLogin"), "id"));
    // Three games from the start, one after leaving, and one from the last "--new". Continuing a
    // game must not change its id, or there would be more.
    EXPECT_EQ(numbers.size(), 5) << "the client distinguishes its players by their ids";
}

TEST_F(LocalServer, FirstPlayerBeginsANewGameAndCanLookAround)
{
    // The first start gives a beginner of level 1 and also keeps a game of level 16 as number 1,
    // for looking around. After the swap, a plain start stays with level 16, and "--game 1" leads
    // back to the beginner.
    for (const auto& [words, level] : {std::pair{"", "1"}, {"--game 1", "16"}, {"", "16"}, {"--game 1", "1"}}) {
        const std::string game = GameServerProcess(storage, std::string("--beginner ") + words).ask("auth/UserLogin");
        EXPECT_EQ(fieldOf(game, "level"), level) << words;
    }
}

TEST_F(LocalServer, BeginsNoGameThatItCantSave)
{
    GameServerProcess(storage).ask("auth/doRegister?name=Rowan");
    // The server writes into a new file first. A folder of that name makes this step fail even if
    // the test runs with all rights.
    std::filesystem::create_directory(storage / "world-1.xml.new"); // blocks the file that the server writes
    EXPECT_THAT([this] { GameServerProcess(storage, "--new"); },
                testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("can't be saved")));
    // The failed start must leave the old game where it was, as the current one.
    EXPECT_EQ(fieldOf(GameServerProcess(storage).ask("auth/UserLogin"), "name"), "Rowan");
}

/// Otherwise, a window that was left open would have a newer file than the computer on which the game was continued.
TEST_F(LocalServer, OnlyThePlayerChangesTheDateOfTheFile)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World game("returning");
    Actions::answer(game, "player/PlayerInfo", {});
    // Puts the game into a state in which time and mere requests would change something: points
    // that have had time to recover, a reward that hasn't been collected, and an open conquest.
    for (const char* change :
         {"player.ap=3", "player.ap_update_remain=@1", "player.can_attendance=1", "conquest.phase=open"})
        game.set(change);
    const std::string kept = game.text();
    const auto world = storage / "world.xml";
    std::ofstream(world) << kept;
    const GameServerProcess server(storage);
    // The answer contains the recovered points, but the file still has 3. The server works them
    // out anew for an answer and need not save them.
    EXPECT_GT(std::stoi(fieldOf(server.ask("player/PlayerInfo?locale=de"), "ap")), 3);
    // Requests that the client sends without any decision by the player. After all of them, the
    // file must still be the same, byte for byte.
    for (const char* by_client : {"auth/DeviceLogin?provider=google", "auth/UserLogin", "../login/Login",
                                  "../login/Report?server_id=1&name=Olympus", "item/GachaInfo", "iap/PremiumList",
                                  "ostrel/ClanData", "../cq/pre2/Detail"})
        server.ask(by_client);
    EXPECT_EQ(FileUtil::read(world), kept);

    // Sets the date back by an hour, so that any new date is clearly later, however coarse the
    // file system's clock is.
    const auto date = std::filesystem::last_write_time(world) - std::chrono::hours(1);
    std::filesystem::last_write_time(world, date);
    // Rewards that come by themselves have to be saved, but the file must keep its old date.
    for (const char* reward : {"town/doAttendance", "ostrel/doVellocExe"}) server.ask(reward);
    EXPECT_NE(FileUtil::read(world), kept);
    EXPECT_EQ(std::filesystem::last_write_time(world), date);
    // Collecting the tax is the player's own action, so this time the date must change.
    server.ask("town/doNormalTax");
    EXPECT_GT(std::filesystem::last_write_time(world), date);
}

/// The client collects the day's reward by itself, and some players close the game as soon as they have seen it.
TEST_F(LocalServer, RewardOfTheDayIsSavedWithoutAnAction)
{
    // The first server pays the reward and ends. The second must find in the file that the reward
    // was collected, although the player did nothing else in between.
    for (const char* rewarded : {"1", "0"}) {
        const GameServerProcess server(storage, "--set player.can_attendance=1"); // only for the new game
        EXPECT_EQ(fieldOf(server.ask("town/doAttendance"), "rewarded"), rewarded);
    }
}

/// After `nohup ./play &`, the player can close the terminal.
TEST_F(LocalServer, GoesOnWithoutTerminalIfTold)
{
    // The shell is a child of the server, so `$PPID` is the server itself. The short sleep gives
    // the signal time to act before the command, and with it the server, would end anyway.
    const std::string closes_terminal = " -- sh -c 'kill -HUP $PPID; sleep 0.3'";
    // A signal that a shell ignores stays ignored in the programs that it starts, which is also
    // how `nohup` works. The server must not install a handler of its own over this. If the signal
    // ended it, the result wouldn't be 0.
    EXPECT_EQ(std::system(("trap '' HUP; " + serverProgram() + closes_terminal).c_str()), 0);
}

/// A browser that the player has opened from the game still runs after the game has ended.
TEST_F(LocalServer, EndsWhileABrowserIsOpen)
{
    auto server = std::make_unique<GameServerProcess>(storage);
    server->ask("auth/UserLogin");
    // Runs longer than the limit of 20 seconds below. If the sleeping program had inherited the
    // server's pipe, the server would not end before it does. The "e" in the mode of `popen()`
    // prevents this.
    ASSERT_EQ(std::system("sleep 30 >/dev/null 2>&1 &"), 0); // instead of a browser
    const auto start = std::chrono::steady_clock::now();
    server.reset();
    EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(20));
}

/// New players may close the game during the first battle.
TEST_F(LocalServer, KnowsTheChosenServerAfterARestart)
{
    // The report of the chosen server is the only request before the restart, so it has to be
    // saved at once.
    GameServerProcess(storage, "--beginner").ask("../login/Report?server_id=2&name=Rowan");
    EXPECT_EQ(fieldOf(GameServerProcess(storage, "--beginner").ask("../login/Login"), "server_id"), "2");
}

/// While a window is open here, the game of another computer is copied into the folder.
TEST_F(LocalServer, NeverOverwritesTheGameOfAnotherComputer)
{
    const auto world = storage / "world.xml";
    std::string elsewhere = "<world><player id='7' name='Wren' level='30'/></world>";
    {
        const GameServerProcess server(storage);
        server.ask("auth/doRegister?name=Rowan");
        // Replaces the file behind the server's back. The server still has Rowan's game in its
        // memory and must notice the difference before it writes.
        std::ofstream(world) << elsewhere;
        // Even the second action must be refused. A server that took the new file for its own
        // after the first refusal would now overwrite it.
        for (const char* action : {"auth/doRegister?name=Sage", "town/doNormalTax"})
            EXPECT_THAT(server.ask(action), testing::HasSubstr(">played_elsewhere<"));
    }
    EXPECT_EQ(FileUtil::read(world), elsewhere);
    // The message must name both games and tell how to reach the one that was played here, which
    // has been kept as number 1.
    const std::string told = FileUtil::read(storage / "told");
    for (const char* game : {"Wren (level 30)", "Rowan (level 16)", "--game 1 "})
        EXPECT_THAT(told, testing::HasSubstr(game));
    {
        // This server has loaded Wren's game at level 30. Then a copy at level 31 arrives, and the
        // reward that the client collects by itself must not overwrite it either.
        const GameServerProcess server(storage, "--set player.can_attendance=1");
        elsewhere.replace(elsewhere.find("30"), 2, "31");
        std::ofstream(world) << elsewhere;
        EXPECT_THAT(server.ask("town/doAttendance"), testing::HasSubstr(">played_elsewhere<"));
    }
    EXPECT_EQ(FileUtil::read(world), elsewhere);
    // The game of level 30 is kept as number 2, since number 1 is still taken by Rowan's.
    EXPECT_THAT(FileUtil::read(storage / "world-2.xml"), testing::HasSubstr("level='30'"))
        << "the game may contain an earlier evening on this computer";
    EXPECT_EQ(fieldOf(GameServerProcess(storage, "--game 1").ask("auth/UserLogin"), "level"), "16");
}

/// Both computers have continued the game. The player closes the window here without another action.
TEST_F(LocalServer, KeepsItsGameWhenItEnds)
{
    {
        const GameServerProcess server(storage);
        server.ask("auth/doRegister?name=Rowan");
        // No request follows this change, so the server can find it only when it ends, at the
        // closing brace.
        std::ofstream(storage / "world.xml") << "<world><player id='7' name='Wren' level='30'/></world>";
    }
    EXPECT_THAT(FileUtil::read(storage / "told"), testing::HasSubstr("--game 1 "));
    // The file that came from the other computer stays the current game. The game of this window
    // gets a number.
    EXPECT_EQ(fieldOf(GameServerProcess(storage).ask("auth/UserLogin"), "name"), "Wren");
    EXPECT_EQ(fieldOf(GameServerProcess(storage, "--game 1").ask("auth/UserLogin"), "name"), "Rowan");
}

/// On another computer, the player has begun a new game. There, the game of this window was kept already.
TEST_F(LocalServer, KeepsNoGameTwice)
{
    const auto world = storage / "world.xml";
    const GameServerProcess server(storage);
    server.ask("auth/doRegister?name=Rowan");
    // The folder already has an identical copy of this window's game, as number 1. The server must
    // compare contents before it keeps another.
    std::filesystem::copy(world, storage / "world-1.xml");
    std::ofstream(world) << "<world><player id='8' name='Sage'/></world>";
    EXPECT_THAT(server.ask("town/doNormalTax"), testing::HasSubstr(">played_elsewhere<"));
    EXPECT_FALSE(std::filesystem::exists(storage / "world-2.xml"));
}

TEST_F(LocalServer, RefusesActionsThatItCantSave)
{
    const GameServerProcess server(storage);
    // The server can't write its new file while this folder is in the way. The folder is removed
    // and created again below, to switch the failure off and on.
    std::filesystem::create_directory(storage / "world.xml.new"); // blocks the file that the server writes
    EXPECT_THAT(server.ask("../login/Login"), testing::HasSubstr("<server_list>"))
        << "a new player must get to the place where the error is shown";
    std::filesystem::remove(storage / "world.xml.new");
    // Taken while saving works, to compare the gold with the state after the refused action.
    const std::string before = server.ask("auth/UserLogin");
    std::filesystem::create_directory(storage / "world.xml.new");
    EXPECT_THAT(server.ask("town/doNormalTax"), testing::HasSubstr(">game_not_kept<"));
    std::filesystem::remove(storage / "world.xml.new");
    // The refusal must also undo the action in the server's memory. Otherwise the player would
    // have gold that is lost with the next start.
    EXPECT_EQ(fieldOf(server.ask("auth/UserLogin"), "gold"), fieldOf(before, "gold"));
}

TEST_F(LocalServer, RepeatedActionIsCarriedOutOnce)
{
    // Always sends the same name, as the client does when it repeats a request whose answer was
    // lost.
    const auto collect = [](const GameServerProcess& server) {
        return fieldOf(server.ask("town/doNormalTax", "the first tax"), "gold");
    };
    std::string gold;
    {
        const GameServerProcess server(storage);
        gold = collect(server);
        // A hundred other named requests come between the two attempts, so it isn't enough for the
        // server to remember the last few names.
        for (int i = 0; i < 100; ++i)
            EXPECT_EQ(fieldOf(server.ask("auth/UserLogin", "refresh " + std::to_string(i)), "gold"), gold);
        EXPECT_EQ(collect(server), gold);
    }
    // The list of names in the first server's memory is gone, so the name must have been saved
    // together with the gold.
    const GameServerProcess server(storage);
    EXPECT_EQ(collect(server), gold) << "a restarted server must not pay again";
    // Asks without a name, to see the gold that the player really has and not just a repeated
    // answer.
    EXPECT_EQ(fieldOf(server.ask("auth/UserLogin"), "gold"), gold);
}

TEST_F(LocalServer, CountdownsAreCorrectedAfterAWrongDate)
{
    // The game was saved while the computer's clock was ten years ahead.
    constexpr double years = 10 * 365 * 24 * 3600.0;

    World world("returning");
    world.the("player")["ap_max"] = 100;
    // Seen from the correct clock, the countdowns end ten years and 200 or 3600 seconds from now.
    // Uncorrected, the player would have to wait that long.
    for (const auto& [countdown, seconds] : {std::pair{"ap_update_remain", 200}, {"daily_remain", 3600}})
        world.the("player")[countdown].countDown(years + seconds);
    Calendar::stamp(world.all("mail").front()["mail_at"], secondsNow() + years);
    std::string kept = world.text();
    // Adds the time of saving to the root element. As it lies in the future, the server can tell
    // that the clock was wrong, and by how much.
    kept.insert(kept.find(" account"), " kept_at='" + std::to_string(secondsNow() + years) + "'");
    std::ofstream(storage / "world.xml") << kept;
    const GameServerProcess server(storage);
    const std::string login = server.ask("auth/UserLogin");
    EXPECT_LE(std::stoi(fieldOf(login, "ap_update_remain")), 200);
    // The day's end isn't shifted like other countdowns. It must be midnight again by the correct
    // clock, not 3600 seconds from now, with five seconds of tolerance for the requests.
    EXPECT_NEAR(std::stoi(fieldOf(login, "daily_remain")), Calendar::at(0, 1) - secondsNow(), 5) << "until midnight";
    EXPECT_LE(std::stod(fieldOf(server.ask("mail/MailList?last_mail=0"), "mail_at")), secondsNow());
}

/// After a restart, a war continues as if the server had never stopped.
TEST_F(LocalServer, WarsContinueAfterARestart)
{
    // Moves the saved times of the war into the past instead of waiting. Each field has the form
    // `starts="@123"`, and the number between the @ and the closing quote is replaced. Both fields
    // must be in the file, and no server may be running, since it would go on with its own copy.
    const auto passTime = [&](double seconds) {
        std::string text = FileUtil::read(storage / "world.xml");
        for (const char* field : {"gathers=\"@", "starts=\"@"}) {
            const std::size_t from = text.find(field) + std::strlen(field), to = text.find('"', from);
            text.replace(from, to - from, std::to_string(std::stod(text.substr(from, to - from)) - seconds));
        }
        std::ofstream(storage / "world.xml") << text;
    };
    const std::string war = "../cq/cq/War?war=1&since=1";
    std::ofstream(storage / "world.xml") << "<world><player id='7' name='Sage' level='20'/><hero hero_id='111' "
                                            "level='9'/><conquest phase='open'/></world>";
    GameServerProcess(storage).ask("../cq/pre3/doJoin?type=3");
    // 40 seconds after joining, the war must accept orders. The server that takes the order is a
    // new one and knows the war only from the file.
    passTime(40);
    const std::string led = GameServerProcess(storage).ask(war + "&order=go+9+0");
    EXPECT_THAT(led, testing::Not(testing::HasSubstr("refused")));
    passTime(120);
    const GameServerProcess server(storage);
    // These requests fetch the news as well. The player's own request below tells through `since`
    // what it knew last, so the server must answer from that version on and not send just what is
    // new since anyone's last request.
    for (int i = 0; i < 9; ++i) server.ask(war); // simulates requests of other players
    EXPECT_THAT(server.ask("../cq/cq/War?war=1&since=" + fieldOf(led, "version")), testing::HasSubstr("\np18 "))
        << "news that others have read must not be missing";
    // 160 seconds have passed since the player joined. The limit of 100 seconds leaves room for
    // the time before the war started.
    EXPECT_GT(std::stoi(fieldOf(server.ask(war), "time")), 100'000) << "milliseconds since the war began";
    EXPECT_THAT(server.ask("../cq/cq/Enter?type=3"), testing::HasSubstr("<name>Sage<"));
}

/// Browsers open connections without using them.
TEST_F(LocalServer, SilentConnectionsDelayNeitherRequestsNorTheEnd)
{
    // A server that waited for one silent connection to time out, either before answering or
    // before ending, would exceed this limit.
    constexpr auto patience = std::chrono::seconds(30); // shorter than the server's own time-out of a minute

    auto server = std::make_unique<GameServerProcess>(storage);
    std::vector<int> silent;
    sockaddr_in place{.sin_family = AF_INET, .sin_port = htons(server->port()), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    // Enough connections to occupy a server that serves a small fixed number of them at a time.
    // Nothing is ever sent through them.
    for (int i = 0; i < 40; ++i) {
        silent.push_back(::socket(AF_INET, SOCK_STREAM, 0));
        ASSERT_EQ(::connect(silent.back(), reinterpret_cast<sockaddr*>(&place), sizeof place), 0);
    }
    const auto start = std::chrono::steady_clock::now();
    EXPECT_THAT(server->ask("auth/UserLogin"), testing::HasSubstr("<name>Ardent</name>"));
    server.reset();
    EXPECT_LT(std::chrono::steady_clock::now() - start, patience);
    // Closed only after the server has ended. Closed earlier, they couldn't delay its end.
    for (const int connection : silent) ::close(connection);
}

TEST_F(LocalServer, RequestsOfTestsNeedAnOption)
{
    const GameServerProcess server(storage);
    // Without the option, the page must not tell which requests have been made, and their paths
    // would contain "game/".
    EXPECT_THAT(server.ask("../local/seen"), testing::Not(testing::HasSubstr("game/")));
}

TEST_F(LocalServer, AnswersInThePlayersLanguage)
{
    // An unknown language such as "xx" gets the English text. Numbers follow the language, too: a
    // thousand is "1,000" in English and "1.000" in German.
    const std::tuple<const char*, const char*, const char*> texts[] = {
        {"VipModelList", "en", "VIP 2: 4% off in the shop"}, {"VipModelList", "ko", "VIP 2: 상점 4% 할인"},
        {"VipModelList", "de", "VIP 2: 4% Rabatt im Laden"}, {"VipModelList", "xx", "VIP 2: 4% off in the shop"},
        {"DungeonModelList", "de", "Der Weinkeller"},        {"HeroModelList", "de", "Trifft alle im "},
        {"GuildModelList", "en", "1,000 silver a day"},      {"GuildModelList", "de", "1.000 Silber am Tag"},
    };
    // One server answers in all languages, so the language has to be chosen anew for each request.
    const GameServerProcess server(storage);
    for (const auto& [table, language, text] : texts)
        EXPECT_THAT(server.ask(std::string("model/") + table + "?locale=" + language), testing::HasSubstr(text));
}

/// The requests of the conquests' lobbies don't contain the language. The chat must keep the player's language.
TEST_F(LocalServer, LobbiesKeepTheLanguage)
{
    GameServerProcess(storage).ask("town/doNormalTax?locale=de");
    // Comes from a new server and names no language. It must leave the "de" that the first request
    // has saved.
    GameServerProcess(storage).ask("../cq/pre3/Detail?type=3");
    EXPECT_THAT(FileUtil::read(storage / "world.xml"), testing::HasSubstr("language=\"de\""));
}

TEST(Records, MisspeltNamesAreRefused)
{
    // The tests from here on call the rules directly, without a server process. They load the
    // tables first, because worlds and actions look their records up there.
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    const Record player = world.the("player");
    EXPECT_THROW(world.the("playr"), std::logic_error);
    EXPECT_THROW(world.all("heros"), std::logic_error);
    EXPECT_THROW(world.set("player.vipp=3"), std::logic_error);
    // Reading an unknown field must fail just like writing one. Otherwise a misspelt name would
    // quietly act as 0.
    EXPECT_THROW(player["golds"].text(), std::logic_error);
    EXPECT_THROW(player["golds"] = 5, std::logic_error);
    EXPECT_THROW(Calendar::stamp(player["gold"]), std::logic_error)
        << "this field wouldn't be corrected when the clock is turned back";
    EXPECT_EQ(player["looked_at"], 0) << "a field without a value is 0";

    player["gold"] = 2'000'000'000;
    // The sum of 4,000,000,000 exceeds the largest 32-bit number, 2,147,483,647. If it wrapped
    // around, the player's gold would become negative.
    player["gold"] += 2'000'000'000;
    EXPECT_GE(player["gold"], 2'000'000'000) << "the sum must not overflow";
}

/// A victory brings three different cards, even for beginners, who have the smallest choice of cards.
TEST(Victories, BringThreeDifferentCards)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    // The cards are drawn at random, so a single battle proves little. The 40 battles alternate
    // between the two accounts.
    for (int battle = 0; battle < 40; ++battle) {
        World world(battle % 2 ? "new" : "returning");
        // Sets up a running battle by hand. The request below must carry the same `did`, or it
        // would be refused, as the test `CountOnce` shows.
        world.set("battle.did=7");
        for (const char* field : {"type=1", "idx=1", "section_id=1"}) world.set(std::string("battle.") + field);
        // Without stars so far, the victory with three stars is the first one and brings cards.
        world.set("section.stage_reward=0");
        pugi::xml_document answer;
        answer.load_string(Actions::answer(world, "defence/doDefenceEnd",
                                           {{"section_id", "1"}, {"stage_idx", "1"}, {"mark", "3"}, {"did", "7"}})
                               .c_str());
        // A set drops duplicates, so it has three entries only if all the cards are different.
        std::set<std::string> cards;
        for (const auto card : answer.document_element().child("stage_card_reward").children())
            cards.insert(card.child_value("type_id"));
        ASSERT_EQ(cards.size(), 3u) << answer.document_element().child_value("message");
    }
}

/// The player gets reward cards for the first victory with three stars. Earlier victories with fewer stars don't count.
TEST(Victories, DealCardsWithTheFirstThreeStars)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    world.set("section.1.stage_reward=0");
    int battle = 0;
    // The battles are numbered 1 to 6, and the stars are 1, 3, 3 for each type. Cards are due in
    // battles 2 and 5, the first with three stars of their type, which are the numbers with a
    // remainder of 2. The advanced battle shares place and index with the normal one but must
    // count its stars separately.
    for (const int type : {normal, advanced})
        for (const char* stars : {"1", "3", "3"}) {
            world.set("battle.did=" + std::to_string(++battle));
            world.set("battle.type=" + std::to_string(type));
            for (const char* field : {"idx=1", "section_id=1"}) world.set(std::string("battle.") + field);
            // The two types end through different paths, and the parameter for the battle's index
            // has a different name in each.
            const bool is_normal = type == normal;
            const std::string answer =
                Actions::answer(world, is_normal ? "defence/doDefenceEnd" : "defence/doAhDefenceEnd",
                                {{"section_id", "1"},
                                 {is_normal ? "stage_idx" : "idx", "1"},
                                 {"mark", stars},
                                 {"did", std::to_string(battle)}});
            EXPECT_EQ(answer.find("stage_card_reward") != answer.npos, battle % 3 == 2)
                << "battle " << battle << ": " << answer;
        }
}

TEST(Victories, CountOnce)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    // Begins a battle and returns the number that the server has given it. The client has to send
    // this number back with the result.
    const auto begin = [&] {
        Actions::answer(world, "defence/doDefence", {{"section_id", "2"}, {"stage_idx", "1"}});
        return world.the("battle")["did"].text();
    };
    // The second battle replaces the first, which was left without a result. Its number must no
    // longer be accepted, and that of the last battle must be accepted exactly once.
    const std::string left = begin(), last = begin();
    for (const auto& [did, answer] :
         {std::pair{left, ">invalid_access<"}, {last, "<rewarded>"}, {last, ">invalid_access<"}})
        EXPECT_THAT(Actions::answer(world, "defence/doDefenceEnd",
                                    {{"section_id", "2"}, {"stage_idx", "1"}, {"mark", "3"}, {"did", did}}),
                    testing::HasSubstr(answer));
}

/// After several defeats, a battle gets easier. Otherwise, bad luck with heroes could stop a player for weeks.
TEST(Victories, GetEasierAfterSeveralDefeats)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    // The script of a battle begins with a number for its strength. `stod()` reads this number and
    // ignores the rest.
    const auto strength = [&](const char* idx) {
        const Record stage = Tables::find("StageModelList", "section_id", 1, "type", 1, "idx", idx);
        return std::stod(Campaign::script(stage, world));
    };
    // Fights battle 1 of section 1 with the given stars, where "0" is a defeat. The battle is set
    // up again each time, because a result ends it.
    const auto fight = [&](const char* mark) {
        world.set("battle.did=7");
        for (const char* field : {"type=1", "idx=1", "section_id=1"}) world.set(std::string("battle.") + field);
        Actions::answer(world, "defence/doDefenceEnd",
                        {{"section_id", "1"}, {"stage_idx", "1"}, {"mark", mark}, {"did", "7"}});
    };
    const double first = strength("1"), next = strength("2");
    fight("0");
    EXPECT_EQ(strength("1"), first) << "a single defeat must not make the battle easier";
    // Ten defeats in all with the one above. The strength must have dropped noticeably, but the
    // lower limit makes sure that the battle doesn't become a gift.
    for (int defeat = 0; defeat < 9; ++defeat) fight("0");
    EXPECT_LT(strength("1"), 0.7 * first);
    EXPECT_GT(strength("1"), 0.4 * first);
    // The help is for the battle that was lost, not for its neighbour.
    EXPECT_EQ(strength("2"), next);
    fight("1");
    // A victory ends the help, so the battle has its full strength again.
    EXPECT_EQ(strength("1"), first);
}

/// Imbued equipment brings more in all kinds of battles.
TEST(Victories, BringMoreWithImbuedEquipment)
{
    constexpr const char *silver = "11", *medals = "13";

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const auto worldWith = [](const char* power, int percent) {
        World world("returning");
        world.set("equip.1004.imbue_id=" + std::string(power));
        world.set("equip.1004.imbue_value=" + std::to_string(percent));
        return world;
    };
    for (const char* path : {"pvp/ranking/doBattle", "dungeon/doDungeonBattle", "raid/doBattle"}) {
        const auto gain = [&](int percent) {
            // Both calls of `gain()` start from the same luck. The gains can then differ only
            // through the equipment and can be compared exactly.
            Rules::repeatLuck(1);
            World world = worldWith(silver, percent);
            // Needed for the third path only: the raid's boss must be there to be fought.
            world.set("raid.phase=boss");
            // Fills the list of opponents, from which the target below is taken.
            Actions::answer(world, "pvp/ranking/BattleList", {});
            const int before = world.the("player")["gold"];
            Actions::answer(world, path, {{"target_id", world.the("opponent")["id"].text()}, {"level", "1"}});
            return world.the("player")["gold"] - before;
        };
        EXPECT_GT(gain(0), 0) << path;
        // A bonus of 100 percent must double the gain, whatever the luck has made of it.
        EXPECT_EQ(gain(100), 2 * gain(0)) << path;
    }

    const World world = worldWith(medals, 25);
    int won = 0;
    // A single medal with 25 percent more can't be 1.25 medals, so the fraction becomes a chance
    // of another one. 400 battles bring about 400 + 100 = 500.
    for (int battle = 0; battle < 400; ++battle) won += Rules::withBonuses(world, "medal", 1);
    EXPECT_NEAR(won, 500, 50) << "every fourth medal must bring another one";
}

/// The temple tells how many of the rare heroes are heroes of the hour.
TEST(Chances, HeroesOfTheHourComeAsOftenAsTold)
{
    constexpr int summons = 300;

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    // Makes the summons the same in each run, so the test can't fail by chance now and then.
    Rules::repeatLuck(1);
    World world("returning");
    const Record event = findIn(Tables::rows("temple"), "id", 1);
    int featured = 0;
    for (int i = 0; i < summons; ++i) {
        // Both counters are set again before each summon, since the summon changes them. Each
        // round then brings one rare hero, and only its identity is left to chance.
        world.set("player_hero.friend_recruit_count=0"); // a free summon is left
        world.set("player_hero.friend_count=9");         // the next summon brings a rare hero for certain
        Actions::answer(world, "hero/pub/doRareSummon", {{"type", "2"}});
        const std::string rare = world.the("player_hero")["pub1"].text();
        // The event lists its heroes as one text, in which the summoned hero's number is searched.
        featured += event["hero_ids"].text().find(rare) != std::string::npos;
    }
    // Compares percentages. With 300 summons, the share still varies by a few points, hence the
    // tolerance of 8.
    EXPECT_NEAR(100.0 * featured / summons, event["value"], 8);
}

/// The temple must offer heroes even to a player who already owns all of them.
TEST(Beginnings, TheTempleIsNeverEmpty)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("new");
    // Adds just the heroes that the beginner lacks, so that none is owned twice.
    for (const Record& model : Tables::rows("HeroModelList"))
        if (!world.find("hero", "hero_id", model["id"])) world.add("hero")["hero_id"] = model["id"];
    Actions::answer(world, "hero/pub/doRareSummon", {{"type", "2"}});
    EXPECT_GT(world.the("player_hero")["pub6"], 0);
}

/// The account "returning" starts in the middle of the game. The rules must allow its victories, the equipment that its
/// heroes wear, and the upgrades of its towers.
TEST(Beginnings, ReturningPlayerCouldHaveEarnedEverything)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    // Provides plenty of both, so that a refusal below comes from the rules and not from an empty
    // purse.
    for (const char* riches : {"player.ap=9999", "player.medal=9999"}) world.set(riches);
    // Returns the server's message, which is empty if the action was accepted.
    const auto refusal = [&](const std::string& path, const Query& query) {
        pugi::xml_document answer;
        answer.load_string(Actions::answer(world, path, query).c_str());
        return std::string(answer.document_element().child_value("message"));
    };
    for (const Record& section : world.all("section")) {
        // `stage_reward` has one character for each stage: with "302", the stages 1 and 3 are won
        // and have to be open to the player. The index in the request counts from 1.
        const std::string place = section["section_id"].text(), stars = section["stage_reward"].text();
        for (std::size_t i = 0; i < stars.size(); ++i)
            if (stars[i] != '0')
                EXPECT_EQ(refusal("defence/doDefence", {{"section_id", place}, {"stage_idx", std::to_string(i + 1)}}),
                          "")
                    << place << " " << i + 1;
    }
    for (const Record& piece : world.all("equip")) {
        // The wearer is read before the piece is taken off. Putting it on again goes through the
        // rules, which check whether this hero may wear it, and restores the state for the next
        // piece.
        const std::string wearer = piece["hero_id"].text();
        piece["hero_id"] = 0;
        if (std::atoi(wearer.c_str()) > 0)
            EXPECT_EQ(refusal("hero/doEquip", {{"hero_id", wearer}, {"equip_id", piece["id"].text()}}), "") << wearer;
    }
    for (const Record& hero : world.all("hero"))
        for (const std::string line : {"1", "2"}) {
            const std::string name = hero["hero_id"].text();
            // A line at its first level has had no upgrade that could be checked.
            if (hero["sub_type" + line] <= 1) continue;
            // Goes back by one level and asks for the same upgrade again, which the rules must
            // accept.
            hero["sub_type" + line] -= 1;
            EXPECT_EQ(refusal("hero/doUpgrade", {{"hero_id", name}, {"sub_type", line}}), "") << name;
        }
}

/// The player has paid for each day of the pack, so the gold of missed days can be collected later.
TEST(PremiumPacks, MissedDaysCanBeCollectedLater)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    const auto ask = [&](const char* path) { Actions::answer(world, path, {{"key", "premium1"}}); };
    ask("iap/PremiumList");
    // One day can be collected now, and one more is still to come.
    for (const char* bought : {"premium.premium1.left=1", "premium.premium1.possible=1"}) world.set(bought);
    const int before = world.the("player")["cash"], a_day = world.find("premium", "key", "premium1")["cash"];
    // The first day passes without collecting. Three attempts follow on the next days, but they
    // may bring only two days' worth altogether: the missed day and the remaining one. The further
    // attempt must bring nothing.
    for (const bool collects : {false, true, true, true}) {
        if (collects) ask("iap/doPremium");
        // Ends the day. The next request notices this and starts a new one.
        world.set("player.daily_remain=0");
        ask("iap/PremiumList");
    }
    EXPECT_EQ(world.the("player")["cash"], before + 2 * a_day);
}

TEST(DrawsOfADay, UncollectedRewardComesByMail)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    // With 30 points, a reward is due, and a letter brings it if it wasn't collected. If it was,
    // or if a point is missing, no letter may come.
    for (const auto& [points, taken, letters] : {std::tuple{"30", "0", 1}, {"30", "1", 0}, {"29", "0", 0}}) {
        const std::size_t before = world.all("mail").size();
        world.set("player_gacha.point=" + std::string(points));
        world.set("player_gacha.buy_count=" + std::string(taken));
        world.set("player.daily_remain=0");
        // This request is the first of the new day, and the letter must arrive through it.
        Actions::answer(world, "item/GachaInfo", {});
        EXPECT_EQ(world.all("mail").size(), before + letters) << points << " " << taken;
    }
}

/// Simulates a whole evening, in which the player sometimes chats and the server sometimes restarts.
TEST(Talk, DoesntRepeatItself)
{
    constexpr double minute = 60, evening = 300 * minute, begins = 1.7e9;

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const Chat::Speaker player = Chat::Speaker::read("Wren|7|0|0|0");
    for (const char* language : {"en", "ko", "de"}) {
        auto chat = std::make_unique<Chat>();
        // Remembers for each text who said it first and when. It outlives the restarts, unlike the
        // chat.
        std::map<std::string, std::pair<std::string, double>> said;
        // Asks every half minute, as a client would, which makes 600 answers in each language.
        for (double now = begins; now < begins + evening; now += minute / 2) {
            // A restarted chat has no memory of what was said, but must neither repeat old lines
            // nor give known lines to other speakers.
            if (Rules::random(100) == 0) chat = std::make_unique<Chat>();
            if (Rules::random(5) == 0) chat->say(player, 1, "Hello!", now, {"Sage", "Rowan", "Tamsin"});
            pugi::xml_document answer;
            answer.load_string(chat->answer(player, 0, language, now).c_str());
            std::set<std::string> to_read;
            for (const auto& found : answer.select_nodes("//chat_log")) {
                const pugi::xml_node line = found.node();
                const std::string name = line.child_value("name"), text = line.child_value("msg");
                // The player's "Hello!" is repeated on purpose and must not count.
                if (name == player.name) continue;
                // Within one answer, no text may occur twice.
                EXPECT_TRUE(to_read.insert(text).second) << text;
                if (line.child_value("type") == std::string("Guild")) continue;
                // The answers give the time in milliseconds, the test counts in seconds.
                const double at = std::atof(line.child_value("chat_at")) / 1000;
                // `try_emplace()` leaves an existing entry alone, so this is always the first time
                // that the text was seen. The same line may come in several answers, but only from
                // the same speaker and with a time close to the first.
                const auto& [speaker, first] = said.try_emplace(text, name, at).first->second;
                EXPECT_EQ(name, speaker) << text;
                EXPECT_LT(at - first, 10 * minute) << text;
            }
        }
        // Without this, a chat that says nothing would pass.
        EXPECT_GT(said.size(), 80u);
    }
}

/// A letter must arrive unchanged, even with the characters | and @, which have a special meaning for the server.
TEST(Letters, ReachTheOtherPlayerOnce)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World sender("returning"), other("returning");
    other.set("player.name=Wren");
    // Takes the place of the search for other players, so that the letter from one world can reach
    // the other. Only Wren is known.
    Players::find = [&](const World&, const std::string& name) { return name == "Wren" ? &other : nullptr; };
    const auto before = other.all("mail").size();
    Actions::answer(sender, "mail/doSendMail",
                    {{"receiver", "Wren"}, {"title", "Hello | Hallo"}, {"msg", "@5 of us\nwait for you"}});

    ASSERT_EQ(other.all("mail").size(), before + 1);
    pugi::xml_document told;
    // Turns the letter into the answer that a Korean player would get. If the server took the |
    // for its own sign, half of the title could be missing here.
    other.all("mail").back().fill(told.append_child("mail"), "ko");
    const auto field = [&](const char* name) { return std::string(told.first_child().child_value(name)); };
    EXPECT_EQ(field("sender"), "Ardent");
    EXPECT_THAT(field("title"), testing::AllOf(testing::HasSubstr("Hello"), testing::HasSubstr("Hallo")));
    // The text starts with an @, and the line break must survive, too.
    EXPECT_THAT(field("detail"), testing::HasSubstr("@5 of us\nwait"));
    EXPECT_THAT(field("summary"), testing::HasSubstr("@5 of us"));
    EXPECT_EQ(other.the("player")["unread"], 3);
}

/// The server deletes old letters that it has sent itself. Otherwise, requests would become slower over the years.
TEST(Letters, OldLettersOfTheGameAreDeleted)
{
    World world("returning");
    // Marks the first two letters as read. The server must keep them: one is from a friend, and the other has an
    // uncollected gift.
    for (const Record& mail : world.all("mail")) mail["read_chk"] = 1;
    // Each letter is read and its gift collected, so nothing speaks against deleting it later.
    // Only `send()` is called in the loop, so it has to do the cleaning itself.
    for (int day = 0; day < 400; ++day) {
        Mail::send(world, "Day " + std::to_string(day), "", "g0*1");
        const Record mail = world.all("mail").back();
        mail["read_chk"] = mail["reward_chk"] = 1;
    }
    // The oldest of the game's own letters must be gone, while the two kept letters and the newest
    // are still there.
    EXPECT_FALSE(world.find("mail", "title", "Day 0"));
    for (const char* title : {"A word of advice |", "The harvest of Amberford |", "Day 399"})
        EXPECT_TRUE(world.find("mail", "title", title)) << title;
}

} // namespace
