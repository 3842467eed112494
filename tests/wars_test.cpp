// The conquest on the local server: which player joins which war, and the rewards.

#include <gmock/gmock.h>

#include <cstdlib>
#include <iomanip>
#include <set>
#include <sstream>

#include "Actions.h"
#include "Calendar.h"
#include "Conquests.h"
#include "Editions.h"
#include "Files.h"
#include "Gathering.h"
#include "Guilds.h"
#include "Tables.h"
#include "Wars.h"

namespace {

using testing::AllOf;
using testing::AnyOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;
using testing::SizeIs;

class WarsTest : public testing::Test {
protected:
    static void SetUpTestSuite()
    {
        Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    }

    WarsTest()
    {
        World::common() = World("common");
        for (World* world : {&ann, &bo})
            for (const char* setting : {"conquest.phase=open", "client.provider=ostrel"}) world->set(setting);
        ann.set("player.name=Ann");
        bo.set("player.name=Bo");
        bo.set("player.id=1002");
    }

    static std::string ask(World& world, const std::string& path, int kind)
    {
        return Actions::answer(world, path, {{"type", std::to_string(kind)}});
    }

    static std::string order(World& world, int kind, const std::string& words, int number = 0)
    {
        return Wars::answer(
            world, {{"war", Wars::of(world, kind)["id"].text()}, {"order", words}, {"n", std::to_string(number)}});
    }

    static double moment(const char* when)
    {
        std::tm date{};
        std::istringstream(when) >> std::get_time(&date, "%Y-%m-%d %H:%M");
        date.tm_isdst = -1;
        return double(std::mktime(&date));
    }

    /// Sets how many seconds ago all wars began. If `seconds` is negative, they haven't begun.
    static void passTo(double seconds)
    {
        for (const Record& war : World::common().all("war")) {
            war["gathers"].countDown(-seconds - 20);
            war["starts"].countDown(-seconds);
        }
    }

    static void found(World& world, const std::string& name)
    {
        Guilds::join(world, name == "Riverfolk" ? 1 : 2);
        ASSERT_EQ(Guilds::own(world)["name"].text(), name);
    }

    World ann{"returning"}, bo{"returning"};
};

TEST_F(WarsTest, PlayersOfOneServerShareAWar)
{
    constexpr int kind = Wars::OfPlayers;
    EXPECT_THAT(ask(ann, "pre3/Detail", kind), HasSubstr("<state>none<"));
    EXPECT_THAT(ask(ann, "pre3/doJoin", kind), AllOf(HasSubstr("<state>in_queue<"), HasSubstr("Ann")));
    EXPECT_THAT(ask(ann, "pre3/doJoin", kind), HasSubstr("guild_not_idle"));
    EXPECT_THAT(ask(bo, "pre3/doJoin", kind), AllOf(HasSubstr("Ann"), HasSubstr("Bo")));
    EXPECT_THAT(ask(bo, "pre/doLeave", kind), HasSubstr("<state>none<"));
    EXPECT_THAT(ask(ann, "pre3/Detail", kind), Not(HasSubstr(">Bo<")));
    ask(bo, "pre3/doJoin", kind);
    EXPECT_THAT(ask(bo, "cq/Enter", kind), HasSubstr("invalid_access")) << "the war hasn't begun";

    passTo(-5);
    EXPECT_THAT(ask(ann, "cq/Info", kind), HasSubstr("<open_remain>5<"));
    EXPECT_THAT(order(ann, kind, "go 9 0"), HasSubstr("<refused>waits<"));
    ask(bo, "cq/Enter", kind); // Bo enters before the war begins
    passTo(1);
    const std::string entered = ask(ann, "cq/Enter", kind);
    EXPECT_THAT(entered, AllOf(HasSubstr("<name>Ann<"), HasSubstr("<name>Bo<")));
    const Record war = Wars::of(bo, kind);
    const std::string orders = war["orders"].text();
    const std::string seat = findIn(Wars::seats(war), "name", "Ann")["seat"].text();
    EXPECT_TRUE(orders.ends_with(" " + seat + " 0 come;")) << orders;
    for (World* world : {&ann, &bo}) ask(*world, "cq/Enter", kind);
    EXPECT_EQ(war["orders"].text(), orders) << "entering again must not call the heroes back";
    EXPECT_TRUE(war["id"].is(Wars::of(ann, kind)["id"]));
    std::set<int> people;
    for (const Record& seat : Wars::seats(war)) {
        people.insert(int(seat["seat"]));
        EXPECT_NEAR(seat["level"], ann.the("player")["level"], 4) << "equal armies need similar levels";
    }
    EXPECT_THAT(people, SizeIs(9));
    const auto teamOf = [&](const std::string& name) { return findIn(Wars::seats(war), "name", name)["seat"] / 3; };
    const auto mates = Wars::simulatedFighters(war["id"] * 3 + teamOf("Ann") + 1);
    EXPECT_FALSE(mates.empty());
    for (const std::string& mate : mates) EXPECT_EQ(teamOf(mate), teamOf("Ann")) << "enemies must not read the chat";
    EXPECT_THAT(order(ann, kind, "go 9 0", 1), Not(HasSubstr("refused")));
    for (const char* wrong : {"seat 1 999999 999999", " seat 1 999999 999999", "come", "go 9 0;5 3 0 lead", "go"})
        EXPECT_THAT(order(ann, kind, wrong), HasSubstr("<refused>unknown<")) << wrong;
}

/// Members of a guild fight together. Members who join later take free seats of their guild.
TEST_F(WarsTest, MembersOfAGuildFightTogether)
{
    constexpr int kind = Wars::OfGuilds;
    World cy("returning");
    cy.set("player.name=Cy");
    cy.set("player.id=1003");
    EXPECT_THAT(ask(ann, "pre/doJoin", kind), HasSubstr("not_exist_guild"));
    found(ann, "Riverfolk");
    found(bo, "Northwatch");
    found(cy, "Riverfolk");
    EXPECT_THAT(ask(ann, "pre/doJoin", kind), HasSubstr("<state>Queue<"));
    EXPECT_THAT(ask(cy, "pre/Detail", kind), AllOf(HasSubstr("<state>Queue<"), HasSubstr("Riverfolk")));
    ask(bo, "pre/doJoin", kind);
    passTo(30);
    const Records sides = Gathering::sidesOf(Wars::of(bo, kind));
    for (const Record& seat : Wars::seats(Wars::of(bo, kind)))
        if (seat["player"] == 0 && seat["seat"] / 3 == findIn(sides, "name", "Northwatch")["banner"])
            EXPECT_THAT(Guilds::simulatedMembers(bo), Contains(seat["name"].text()))
                << "free seats must be filled with members of the same guild";
    const std::string war = ask(cy, "cq/Info", kind);
    EXPECT_THAT(war, AllOf(HasSubstr("Riverfolk"), HasSubstr("Northwatch"), HasSubstr("<open_remain>0<")));
    const auto news = [&](int since) {
        return Wars::answer(bo, {{"war", Wars::of(bo, kind)["id"].text()}, {"since", std::to_string(since)}});
    };
    const auto version = [](const std::string& told) { return std::atoi(&told[told.find("<version>") + 9]); };
    const int before_cy = version(news(0));
    EXPECT_THAT(ask(cy, "cq/Enter", kind),
                AllOf(HasSubstr("<name>Ann<"), HasSubstr("<name>Bo<"), HasSubstr("<name>Cy<")));
    const std::string told = news(before_cy);
    EXPECT_THAT(told, HasSubstr("<name>Cy<")) << "the others must see the new player";
    EXPECT_THAT(news(version(told)), Not(HasSubstr("<name>")));
    EXPECT_THAT(order(cy, kind, "go 9 0"), Not(HasSubstr("refused")));

    passTo(601);
    const auto points = [&] {
        Reply reply("en");
        Conquests::writeGuild(ann, reply.root());
        return reply.root().the("guild").the("cq_rank").number("point");
    };
    const int before = points();
    const int won = Guilds::own(ann)["win"], lost = Guilds::own(ann)["lose"];
    for (World* world : {&ann, &bo, &cy, &ann}) ask(*world, "pre/Detail", kind);
    EXPECT_EQ(Guilds::own(ann)["win"] + Guilds::own(ann)["lose"], won + lost + 1);
    EXPECT_GE(points(), before + 30);
    EXPECT_LE(points(), before + 100) << "each war must count once";
    EXPECT_THAT(cy.all("mail"), SizeIs(3)) << "the prize must come by mail";
    for (const World* world : {&ann, &bo})
        EXPECT_THAT(world->all("mail"), SizeIs(2)) << "players who never entered get no prize";
    EXPECT_EQ(Guilds::own(ann)["cq_join"], 1);
}

/// The guilds of Ann and Bo have joined a war. Ann leaves her guild and withdraws from the war. Bo's guild must stay in
/// the war, even if Ann has joined Bo's guild.
TEST_F(WarsTest, FormerMembersWithdrawWithoutTheirGuild)
{
    constexpr int kind = Wars::OfGuilds;
    for (const char* next : {"", "Northwatch"}) {
        World::common() = World("common");
        found(ann, "Riverfolk");
        found(bo, "Northwatch");
        // The server fills a war with random guilds. Bo joins again until his guild is the first team and Ann's guild
        // is absent.
        for (Records sides; !findIn(sides, "name", "Northwatch", "banner", 0) || findIn(sides, "name", "Riverfolk");) {
            ask(bo, "pre/doLeave", kind);
            ask(bo, "pre/doJoin", kind);
            sides = Gathering::sidesOf(Wars::of(bo, kind));
        }
        ask(ann, "pre/doJoin", kind);
        Guilds::leave(ann);
        if (*next) found(ann, next);
        ask(ann, "pre/doLeave", kind);
        const Records seats = Wars::seats(Wars::of(bo, kind));
        EXPECT_TRUE(bool(findIn(seats, "name", "Bo"))) << next;
        EXPECT_FALSE(bool(findIn(seats, "name", "Ann"))) << next;
    }
}

/// A player leaves the war early, and the others go on. After a month, the player's prize comes by mail.
TEST_F(WarsTest, PrizeComesByMailAfterLeavingEarly)
{
    constexpr int kind = Wars::OfPlayers, day = 24 * 3600;
    for (World* world : {&ann, &bo}) ask(*world, "pre3/doJoin", kind);
    passTo(1);
    for (World* world : {&ann, &bo}) ask(*world, "cq/Enter", kind);
    const std::size_t letters = bo.all("mail").size();
    passTo(30 * day);
    EXPECT_THAT(ask(ann, "cq/Enter", kind), testing::ContainsRegex("<time>[0-9]")) << "the war must be over";
    ask(bo, "player/PlayerInfo", kind);
    EXPECT_THAT(bo.all("mail"), SizeIs(letters + 1));
    EXPECT_THAT(World::common().all("war"), testing::IsEmpty()) << "the finished war must be deleted";
}

/// The player joins a war before midnight and withdraws after it. This must not change the new day's number of tries.
TEST_F(WarsTest, WithdrawingAfterMidnightCostsNoTry)
{
    const double midnight = Calendar::at(0, 1);
    setClock(midnight - 5);
    ask(ann, "pre3/doJoin", Wars::OfPlayers);
    setClock(midnight + 2);
    EXPECT_THAT(ask(ann, "pre/doLeave", Wars::OfPlayers), HasSubstr("<state>none<"));
    EXPECT_EQ(ann.the("player_gcq")["cq3_join"], 0);
    setClock(0);
}

/// Each day, the rank of the guild brings a reward, even without a war. The player can take it on the next day, too.
TEST_F(WarsTest, RankRewardThatWasNotTakenComesByMail)
{
    const auto letters = [&] {
        return std::ranges::count_if(
            ann.all("mail"), [](const Record& mail) { return mail["title"].text().starts_with("Guild conquest"); });
    };
    const double day = 24 * 3600, noon = Calendar::at(12, 1);
    found(ann, "Riverfolk");
    ann.set("conquest.phase=reward");
    for (const bool is_taken : {false, true}) {
        setClock(noon + is_taken * day);
        ask(ann, "pre/Detail", Wars::OfGuilds);
        if (is_taken) EXPECT_THAT(ask(ann, "cq/getCqReward", 1), HasSubstr("<rewarded>"));
        setClock(noon + (1 + is_taken) * day);
        ask(ann, "pre/Detail", Wars::OfGuilds);
        EXPECT_EQ(letters(), 1) << is_taken;
    }
    for (const double moment : {noon + day, noon + 2 * day}) { // the computer's clock is set back, and corrected
        setClock(moment);
        ask(ann, "pre/Detail", Wars::OfGuilds);
        EXPECT_EQ(letters(), 1);
    }
    ann.set("client.provider=googleplay");
    setClock(noon + 3 * day);
    ask(ann, "player/PlayerInfo", Wars::OfGuilds);
    EXPECT_EQ(letters(), 1) << "this edition has no conquests";
    setClock(0);
}

/// A reward that was taken in an older version isn't paid again, neither on the same day nor by mail.
TEST_F(WarsTest, RankRewardInOldSavedGameIsPaidOnce)
{
    const double day = 24 * 3600, noon = Calendar::at(12, 1);
    found(ann, "Riverfolk");
    setClock(noon);
    ask(ann, "pre/Detail", Wars::OfGuilds);
    ann.set("conquest.phase=reward");
    ann.the("conquest")["rewarded"] = Calendar::today(); // as in old saved games
    EXPECT_THAT(ask(ann, "cq/getCqReward", 1), HasSubstr("no_reward_cond"));
    for (const int letters : {0, 1}) {
        setClock(noon + (1 + letters) * day);
        ask(ann, "pre/Detail", Wars::OfGuilds);
        EXPECT_EQ(std::ranges::count_if(ann.all("mail"),
                                        [](const Record& mail) { return mail["title"].text() == "Guild conquest |"; }),
                  letters);
    }
    setClock(0);
}

/// At the beginning of a month, all guilds start anew. The letter must bring the reward for the old month's rank.
TEST_F(WarsTest, RankRewardOfTheLastDayOfAMonthIsRight)
{
    setClock(moment("2026-12-31 23:00"));
    Guilds::join(ann, 8); // a weak guild, whose victory would make it one of the best on the first day of a month
    ask(ann, "pre/doJoin", Wars::OfGuilds);
    passTo(601);
    ask(ann, "pre/Detail", Wars::OfGuilds);
    ann.set("conquest.phase=reward");
    const std::string earned = Conquests::reward(ann)["reward"].text();
    EXPECT_NE(earned, "");
    setClock(moment("2027-01-01 01:00"));
    ask(ann, "pre/Detail", Wars::OfGuilds);
    const Records letters = ann.all("mail");
    EXPECT_TRUE(std::ranges::any_of(letters, [&](const Record& mail) {
        return mail["title"].text().starts_with("Guild conquest") && mail["reward"].is(earned);
    })) << earned;
    setClock(0);
}

/// The first war of a new guild ends after the player has left. Only this war gives the guild a rank.
TEST_F(WarsTest, LastWarOfADayCountsForItsReward)
{
    const double noon = Calendar::at(12, 1);
    setClock(noon);
    Guilds::found(ann, "Lanterns", "", "");
    Guilds::own(ann)["contribution"] = 20'000;
    Guilds::settle(ann); // the guild rises to a level that can join
    ask(ann, "pre/doJoin", Wars::OfGuilds);
    passTo(1);
    setClock(noon + 24 * 3600);
    ask(ann, "pre/Detail", Wars::OfGuilds);
    const Records letters = ann.all("mail");
    EXPECT_TRUE(std::ranges::any_of(
        letters, [](const Record& mail) { return mail["title"].text().starts_with("Guild conquest"); }));
    setClock(0);
}

/// The schedule must be right on special days, too, such as the first of a month or a day on which the clocks change.
TEST_F(WarsTest, EachDayHasItsSchedule)
{
    ::setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    ann.set("conquest.phase=");
    struct {
        const char* when;
        int kind;
        std::vector<const char*> told;
    } const cases[] = {
        {"2027-01-01 00:05", Wars::OfGuilds, {"<next_remain>-1<", "<day_end>01:30<", "<month>0<", "<last_day>31<"}},
        {"2026-12-31 23:55", Wars::OfGuilds, {"<next_remain>300<", "<day_name>Tomorrow<", "<day_start>00:00<"}},
        {"2026-12-27 23:55", Wars::OfGuilds, {"<day_name>In two days<", "<days>1,2,3,4,5,6,8,"}},
        {"2027-01-01 00:20", Wars::OfPlayers, {"<next_remain>-1<", "<day_end>00:40<", "<ing_remain>1200<"}},
        {"2027-03-28 03:10", Wars::OfGuilds, {"<next_remain>-1<", "<day_end>04:00<", "<last_day>31<"}},
        {"2027-03-28 23:10", Wars::OfGuilds, {"<last_day>31<", ",30,31<"}},
        {"2027-10-31 00:10", Wars::OfGuilds, {"<last_day>31<", ",30,31<"}},
        {"2027-10-31 23:40", Wars::OfPlayers, {"<next_remain>-1<", "<ing_remain>3600<"}},
        {"2028-02-29 12:00", Wars::OfGuilds, {"<last_day>29<"}},
        {"2040-05-01 05:00", Wars::OfGuilds, {"<next_start>2219450400<"}},
    };
    for (const auto& [when, kind, told] : cases) {
        setClock(moment(when));
        const std::string answer = ask(ann, kind == Wars::OfGuilds ? "cq/GcqInfo" : "gcq3/Gcq3Info", kind);
        for (const char* each : told) EXPECT_THAT(answer, HasSubstr(each)) << when;
        EXPECT_THAT(ask(ann, "model/ClanWarModelList", Wars::OfClans), HasSubstr("<key>winner<")) << when;
    }
    setClock(0);
}

/// If 0.3 seconds remain, the server answers 1, not 0.
TEST_F(WarsTest, RemainingTimeIsRoundedUp)
{
    ann.set("conquest.phase=");
    const double closes = Calendar::at(13) + 100 * 60;
    for (const auto& [ahead, told] : {std::pair{0.3, "<ing_remain>1<"}, {0.0, "<ing_remain>0<"}}) {
        setClock(closes - ahead);
        EXPECT_THAT(ask(ann, "gcq3/Gcq3Info", Wars::OfPlayers), HasSubstr(told)) << ahead;
    }
    setClock(0);
}

TEST_F(WarsTest, ClanWarBeginsWhenAPlayerIsInTheLobby)
{
    constexpr int kind = Wars::OfClans;
    EXPECT_THAT(ask(ann, "pre2/Detail", kind), AllOf(HasSubstr("<player_state>0<"), Not(HasSubstr("clan1"))));
    passTo(5);
    EXPECT_THAT(ask(ann, "pre2/Detail", kind), AllOf(HasSubstr("<player_state>1<"), HasSubstr(">Lumi<")));
    EXPECT_THAT(ask(ann, "cq/Enter", kind), HasSubstr("<name>Ann<"));
    const std::string war = Wars::of(ann, kind)["id"].text();
    passTo(601);
    ask(bo, "pre2/Detail", kind);
    EXPECT_THAT(bo.all("mail"), SizeIs(2)) << "Bo was only in the lobby";
    ask(ann, "pre2/Detail", kind);
    EXPECT_THAT(ann.all("mail"), SizeIs(3));
    EXPECT_FALSE(Wars::of(ann, kind)["id"].is(war)) << "the next war must be open for players";
    EXPECT_THAT(Wars::answer(ann, {{"war", war}}), HasSubstr("<prize>")) << "Ann must see the end of her war";
    EXPECT_THAT(Wars::answer(ann, {}), HasSubstr("invalid_access"));
}

/// A war brings points to the player's clan, even if no player enters the war. All pages show the same ranking.
TEST_F(WarsTest, WarsDecideTheRankingOfTheClans)
{
    setClock(moment("2026-05-20 10:00"));
    const auto at = [](const pugi::xml_document& answer, const std::string& path) {
        return std::string(answer.select_node(path.c_str()).node().text().get());
    };
    const auto pointsOfLumi = [&] {
        pugi::xml_document ranking, texts, clans;
        ranking.load_string(ask(ann, "ostrel/RankList", 0).c_str());
        texts.load_string(ask(ann, "model/ClanWarModelList", 0).c_str());
        clans.load_string(ask(ann, "ostrel/ClanData", 0).c_str());
        for (const auto& [rank, place] : {std::pair("1", "first_place"), {"2", "second_place"}, {"3", "third_place"}})
            EXPECT_EQ(at(ranking, "//battle_player[rank=" + std::string(rank) + "]/name"),
                      at(texts, "//clan_msg_model[key='" + std::string(place) + "']/value"));
        for (const std::string field : {"rank", "ladder"})
            EXPECT_EQ(at(ranking, "//battle_player[name='Lumi']/" + field), at(clans, "//clan_guild/clan/" + field));
        return std::stoi(at(ranking, "//battle_player[name='Lumi']/ladder"));
    };
    for (const bool enters : {true, false}) {
        const int before = pointsOfLumi();
        ask(ann, "pre2/Detail", Wars::OfClans);
        passTo(5);
        if (enters) ask(ann, "cq/Enter", Wars::OfClans);
        passTo(601);
        EXPECT_THAT(pointsOfLumi() - before, AnyOf(100, 60, 30)) << enters;
    }
    World::common().find("conquest_standing", "name", "Lumi")["points"] = 9999;
    World::common().the("conquest_month")["month"] = 5; // as in old saved games
    EXPECT_GT(pointsOfLumi(), 9999) << "Lumi leads now";
    setClock(moment("2027-05-20 10:00"));
    EXPECT_LT(pointsOfLumi(), 9999) << "a year later, these points must be gone";
    setClock(0);
}

/// A member fights for the clan of the guild, even if the member's own account names another clan. Streamers always
/// fight for their own clan.
TEST_F(WarsTest, MembersFightForTheClanOfTheirGuild)
{
    Guilds::found(ann, "Lanterns", "", "");
    Guilds::own(ann)["clan_name"] = "Bora";
    for (const auto& [streams, clan] : {std::pair{"0", "Bora"}, {"1", "Lumi"}}) {
        ann.set(std::string("player.broadcasts=") + streams);
        ask(ann, "pre2/Detail", Wars::OfClans);
        const Record side = findIn(Wars::sides(Wars::of(ann, Wars::OfClans)), "player", int(ann.the("player")["id"]));
        EXPECT_EQ(side["name"].text(), clan);
        passTo(601);
    }
}

/// The page of the clan war names the clans of each match. The player's clan fights in one of them.
TEST_F(WarsTest, ClansFightInTheMatchesOfTheDay)
{
    std::set<std::set<std::string>> matches;
    pugi::xml_document page;
    page.load_string(ask(ann, "model/ClanWarModelList", 0).c_str());
    for (const std::string match : {"first", "sec", "third", "fourth"}) {
        std::set<std::string> clans;
        for (const char* place : {"_one", "_two", "_three"})
            clans.insert(
                page.select_node(("//clan_msg_model[key='" + match + place + "']/value").c_str()).node().text().get());
        matches.insert(clans);
    }
    for (int war = 0; war < 5; ++war) {
        ask(ann, "pre2/Detail", Wars::OfClans);
        passTo(601);
        std::set<std::string> clans;
        for (const Record& side : Wars::sides(Wars::of(ann, Wars::OfClans))) clans.insert(side["name"].text());
        EXPECT_THAT(matches, Contains(clans));
    }
}

/// While Ann fights, another player begins a war in which her clan takes part, too.
TEST_F(WarsTest, SecondWarOfAClanDoesntReplaceTheRunningOne)
{
    ask(ann, "pre2/Detail", Wars::OfClans);
    passTo(5);
    ask(ann, "cq/Enter", Wars::OfClans);
    Wars::gather(bo, Wars::OfClans);
    ASSERT_THAT(World::common().all("war"), SizeIs(2));
    EXPECT_THAT(ask(ann, "cq/Enter", Wars::OfClans), HasSubstr("<name>Ann<"));
}

/// All fans of a streamer belong to one clan, even if their guilds differ. They read the same notice and write on the
/// same board.
TEST_F(WarsTest, FansShareTheirClan)
{
    const auto act = [](World& world, const char* path, const Query& query = {}) {
        return Actions::answer(world, path, query);
    };
    for (World* world : {&ann, &bo}) Guilds::found(*world, world == &ann ? "Lanterns" : "Owls", "", "");
    ann.set("player.broadcasts=1");
    act(ann, "ostrel/changeNotice", {{"notice", "Soup at eight"}});
    EXPECT_THAT(act(bo, "ostrel/changeNotice", {{"notice", "Mine!"}}), HasSubstr("only_clan_bj"));
    EXPECT_THAT(act(bo, "ostrel/ClanData"), AllOf(HasSubstr("Soup at eight"), HasSubstr("<attendance>0<")));
    act(ann, "ostrel/doAttendance");
    EXPECT_THAT(act(bo, "ostrel/ClanData"), HasSubstr("<attendance>1<"));
    act(bo, "ostrel/doWriteBoard", {{"msg", "I bring bread"}});
    EXPECT_THAT(act(ann, "ostrel/ClanBoardList"), HasSubstr("I bring bread"));
}

/// The player's guild is saved with its results. An edition without conquests must not show them, but they must be back
/// when the same game goes on in an edition with conquests.
TEST_F(WarsTest, GuildsHaveNoResultsInEditionsWithoutConquests)
{
    found(ann, "Riverfolk");
    for (const char* edition : {"ostrel", "", "ios", "naver", "mirrin", "ostrel_ios"}) {
        const nlohmann::json settings = Editions::settings(edition);
        Actions::answer(ann, "auth/DeviceLogin", {{"provider", settings.value("provider", "googleplay")}});
        for (const char* path : {"auth/UserLogin", "guild/GuildMain", "guild/GuildList"}) {
            pugi::xml_document answer;
            answer.load_string(Actions::answer(ann, path, {}).c_str());
            const auto guilds = answer.select_nodes("//guild");
            EXPECT_FALSE(guilds.empty()) << path;
            for (const auto& guild : guilds)
                for (const char* results : {"win", "lose"})
                    EXPECT_EQ(guild.node().child(results).text().as_int() > 0, settings.value("IS_OSTREL", false))
                        << edition << " " << path << " " << results;
        }
    }
}

TEST_F(WarsTest, ScheduleDecidesWhatIsPossible)
{
    const auto isOffered = [&] { return ask(ann, "cq/CQAddInfo", 1).find("<cq_reward>0<") != std::string::npos; };
    EXPECT_FALSE(isOffered()) << "players without a guild have no rank";
    Guilds::found(ann, "Lanterns", "", "");
    EXPECT_FALSE(isOffered()) << "new guilds have no rank";
    Guilds::leave(ann);
    found(ann, "Riverfolk");
    for (const auto& [phase, remain, refusal] : {std::tuple{"closed", ">3600<", "invalid_access"},
                                                 {"open", ">-1<", "<state>Queue<"},
                                                 {"reward", ">-10<", "guild_not_idle"}}) {
        ann.set(std::string("conquest.phase=") + phase);
        EXPECT_THAT(ask(ann, "cq/GcqInfo", 1), HasSubstr(std::string("<next_remain") + remain));
        EXPECT_THAT(ask(ann, "pre/doJoin", 1), HasSubstr(refusal));
    }
    EXPECT_TRUE(isOffered());
    EXPECT_THAT(ask(ann, "cq/getCqReward", 1), HasSubstr("<rewarded>"));
    EXPECT_FALSE(isOffered());
    EXPECT_THAT(ask(ann, "cq/getCqReward", 1), HasSubstr("no_reward_cond")) << "the reward is given once a day";
    ann.set("conquest.phase=open");
    for (int war = 2; war <= 5; ++war) {
        passTo(601);
        EXPECT_THAT(ask(ann, "pre/doJoin", 1), HasSubstr("<state>Queue<")) << war;
    }
    passTo(601);
    EXPECT_THAT(ask(ann, "pre/doJoin", 1), HasSubstr("not_enough_cq3_join"));
}

} // namespace
