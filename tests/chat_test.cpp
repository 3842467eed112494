// The chat: its lines, and its behaviour on a bad network.

#include <set>

#include <gmock/gmock.h>

#include "Calendar.h"
#include "Chat.h"
#include "Files.h"
#include "OnlineTest.h"
#include "Tables.h"
#include "game/common/InterSwf.h"
#include "game/common/net/Request.h"
#include "game/data/GameData.h"
#include "game/data/bean/ChatLog.h"
#include "game/data/bean/Player.h"
#include "game/display/page/sub/ChatPage.h"
#include "game/display/page/sub/GuildLobbyPage.h"
#include "game/logic/ChatLogic.h"
#include "game/logic/GuildLogic.h"
#include "game/main/ClientProperty.h"
#include "lib/CryptUtil.h"
#include "platform/InputField.h"

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Tests the chat at three levels: the markup of a single line, the chat window of a client that
// talks to the test server, and the simulated conversations of the server's Chat class. The Chats
// tests type into the window, read its text, and speak as a second player through asOther().
// Faults are planted with spoil() before the request that they shall hit, and a count of 0 removes
// those that are left. Calls of newRequests() and logged() whose result is ignored discard older
// entries, so that later checks see only what follows.
TEST(ChatLine, HasTheColourOfItsKindAndShowsMarkupAsText)
{
    // `expected` is only the beginning of the text. Many rows end at "(", so the time that follows
    // needn't be known.
    struct Case {
        const char *name, *msg, *msg_type, *expected;
    };
    // "Ardent" is the reader, whose own lines get another colour than those of others. In the row
    // of "<i>", each "<" is escaped and a line break becomes a space, so a message can't pretend
    // to be a second line. An "&lt;" that is escaped already stays as it is. In the last row,
    // invisible characters vanish and a pile of five accents is cut to three, even with a hidden
    // character between them. The joiner inside the Indic letters must stay, as it belongs to the
    // spelling.
    const Case cases[] = {
        {"", "calm down", "System", "<font color='#ff5a4a'>calm down</font>"},
        {"Wren", "hi", "Normal", "<font color='#ffffff'>Wren</font> : <font color='#ffffff'>hi</font> ("},
        {"Ardent", "hi", "Normal", "<font color='#48ff00'>Ardent</font> : hi ("},
        {"[GM]Ada", "hi", "Normal", "<font color='#01eaff'>[GM]Ada: hi</font> ("},
        {"[GM]Ada", "hi", "Admin", "<font color='#ffae00'>[GM]Ada : hi</font> ("},
        {"Ardent", "<b>news</b>", "Notice", "<font color='#ffffff'><b>news</b></font>"},
        {"Wren", "oops", "Error", ""},
        {"Ardent", "oops", "Error", "<font color='#ff5a4a'>oops</font> ("},
        {"<i>", "a&lt;b <img src='x'>\n&#10;Ardent : no", "Normal",
         "<font color='#ffffff'>&lt;i></font> : <font color='#ffffff'>a&lt;b &lt;img src='x'> &amp;#10;Ardent : no<"},
        {"W\u202eren\u200b", "hi\u2028[GM]: a\u0301\u0301\u0301\u200b\u0301\u0301 क्\u200dष", "Normal",
         "<font color='#ffffff'>Wren</font> : <font color='#ffffff'>hi [GM]: a\u0301\u0301\u0301 क्\u200dष<"},
    };
    for (const auto& [name, msg, msg_type, expected] : cases) {
        ChatLog line;
        line.name = name;
        line.msg = msg;
        line.msg_type = msg_type;
        EXPECT_THAT(line.text("Ardent"), testing::StartsWith(expected)) << name << " " << msg_type;
    }
}

// Logs in and waits until the public chat has lines, because some tests take front() of the list,
// which needs at least one. Tests that type must call open() first.
class Chats : public OnlineTest {
protected:
    Chats()
    {
        stopClock();
        login();
        until([] { return !ChatLogic::getLogList("", 1).empty(); });
    }

    /// Sends a request to the chat as another player, and returns the answer.
    static std::string asOther(const std::string& parameters)
    {
        // The server knows a speaker by this encrypted text, which begins with the name. It must
        // be encoded for the query, while `parameters` is appended as it is: callers write
        // "&msg=hello%20there", or "" if they only want to read.
        const std::string identity = CryptUtil::encrypt("Wren|0|0|1|0", chat_key);
        return OnlineTest::asOther("chat?" + Parameters({{"pan", identity}}).encoded() + parameters);
    }

    // Compares with the text as the player sees it, so tests search for "a < b" and not for its
    // escaped form. The result is false if the words don't appear in time.
    static bool reads(const std::string& words)
    {
        return until([&] { return text("text_chat").find(words) != std::string::npos; });
    }

    // The second tap gives the focus to the input field, on which say() relies.
    void open()
    {
        tap("btn_open");
        tap("text_input");
    }

    // Types at the end of what the field already holds and sends it with Enter. An element must
    // have the focus, since the pointer is used without a check.
    static void say(const std::string& words)
    {
        Stage::focus()->typed(words);
        Stage::focus()->key(Key::Enter);
    }
};

TEST_F(Chats, TwoPlayersReadEachOther)
{
    open();
    say("a < b & \"c\"");
    ASSERT_TRUE(reads("Ardent : a < b & \"c\""));
    // The "<" is escaped twice on its way: "&lt;" is the text of the message, and its "&" is
    // escaped once more for the XML of the answer.
    EXPECT_THAT(asOther(""), HasSubstr("a &amp;lt; b"));
    asOther("&msg=hello%20there");
    EXPECT_TRUE(reads("Wren : hello there"));
    EXPECT_NE(Stage::focus(), nullptr) << "the field must keep the focus";
    Stage::focus()->composing("네");
    tap("btn_ok");
    EXPECT_TRUE(reads("Ardent : 네"));
    EXPECT_EQ(text("text_input"), "") << "the unfinished syllable must be sent, too";

    tap("btn_close");
    EXPECT_THAT(text("insChatBar.text_chat"), HasSubstr("네")) << "the bar must show the newest line";
}

TEST_F(Chats, StaysOpenAfterLostAnswers)
{
    open();
    for (const char* kind : {"status", "cut"}) {
        waitForCover(); // earlier requests must end first, so that the fault hits only the next one
        logged();
        // Three answers in a row are spoilt, and the loop goes on at the first logged error. The
        // log was emptied before, so the second round can't find the error of the first.
        spoil("chat", kind, 3);
        ASSERT_TRUE(until([this] { return hasLogged("ioError: chat"); })) << kind;
        spoil("chat", kind, 0);
    }
    asOther("&msg=still%20here");
    EXPECT_TRUE(reads("still here"));

    // This answer holds lines of a guild but no public ones, though the player has the chat window
    // open.
    const std::string guild = "<response><guild_chat_log_list><chat_log><id>9</id><name>x</name><msg>y</msg>"
                              "</chat_log></guild_chat_log_list></response>";
    spoil("chat", "answer", 1, guild);
    ASSERT_TRUE(until([] { return !ChatLogic::getLogList("guild", 1).empty(); }));
    EXPECT_TRUE(canTap("text_input")) << "an open window must stay open";
    backKey();
    EXPECT_FALSE(canTap("text_input"));
    EXPECT_TRUE(canTap("btn_open"));
    EXPECT_THAT(shown(), Not(Contains("quit"))) << "the back key closes only the window";

    EXPECT_TRUE(canTap("btn_open")) << "guild messages must not hide the button";
}

TEST_F(Chats, ShowsWhoCanReadIt)
{
    open();
    // The label is kept for two comparisons: it must differ during the war and be the same again
    // afterwards, whatever its wording is.
    const std::string everybody = text("btn_normal");
    InterSwf::chat_cq_on.update(7);
    EXPECT_NE(text("btn_normal"), everybody) << "in a war, only the player's own team reads the chat";
    tap("btn_normal");
    EXPECT_EQ(ChatLogic::curr_tab, "cq") << "the tab must not lead to everybody";
    InterSwf::chat_org_on.update();
    EXPECT_EQ(text("btn_normal"), everybody);
}

/// A chat line that can't be sent returns to the input field. The client must not send it again by itself.
TEST_F(Chats, UnsentLineReturnsToTheInputField)
{
    open();
    spoil("chat", "lost"); // the server receives the line, but its answer is lost
    say("once");
    ASSERT_TRUE(reads("Ardent : once"));
    // Unlike the lost answer above, this fault keeps the line from the server, as the answer to
    // the other player shows below. The client must tell the two cases apart: "once" appears in
    // the chat, while "a < b" returns to the field.
    spoil("chat", "status", 2);
    say("a < b");
    ASSERT_TRUE(reads("Not sent: a < b"));
    EXPECT_EQ(text("text_input"), "a < b");
    EXPECT_THAT(text("text_chat"), Not(HasSubstr("Not sent: once")));
    EXPECT_THAT(asOther(""), Not(HasSubstr("a &amp;lt; b")));

    Stage::focus()->key(Key::Enter);
    ASSERT_TRUE(reads("Ardent : a < b"));
    EXPECT_EQ(text("text_input"), "");

    spoil("chat", "status");
    say("a < b");
    // The field must be empty first, or the next check would be met by text that had never left
    // it.
    EXPECT_EQ(text("text_input"), "");
    EXPECT_TRUE(until([] { return text("text_input") == "a < b"; })) << "the older line isn't this one";
}

/// The room of a clan has a thousand readers.
TEST_F(Chats, FansAnswerInTheRoomOfTheirClan)
{
    constexpr int lines = 20; // some are left without an answer
    // The clock is moved 60 seconds on from this time, because the readers answer with a delay.
    const double now = stopClock();
    for (int line = 0; line < lines; ++line) asOther("&type=4&msg=Hello!");
    ask("clock", std::to_string(now + 60));
    pugi::xml_document answer;
    answer.load_string(asOther("").c_str());
    // The player's own lines make 20, so a larger number means that somebody else has written,
    // too.
    EXPECT_GT(answer.select_nodes("//clan_chat_log_list/chat_log").size(), lines);
}

TEST_F(Chats, IsReadAgainAfterTheSessionHasEnded)
{
    asOther("&msg=hello");
    newRequests();
    // Both paths must report the end of the session. The chat alone doesn't prove it, as the
    // second half of this test shows.
    for (const char* path : {"chat", "game/player/PlayerInfo"}) spoil(path, "answer", 1, session_expired);
    EXPECT_TRUE(until([] { return ChatLogic::getLogList("", 1).front().find("hello") != std::string::npos; }));
    EXPECT_THAT(newRequests(), HasSubstr("auth/UserLogin"));

    // Now only the chat claims that the session has ended, while PlayerInfo answers as usual. The
    // client may ask PlayerInfo once to find out, but must not repeat the question for each
    // further answer of the chat.
    spoil("chat", "answer", 99, session_expired);
    ASSERT_TRUE(untilAsked("player/PlayerInfo"));
    pass(0.15);
    EXPECT_THAT(newRequests(), Not(HasSubstr("player/PlayerInfo"))) << "the chat must have another reason";
}

TEST_F(Chats, LinesAreSentAgainAfterTheSessionHasEnded)
{
    open();
    newRequests();
    spoil("chat", "answer", 1, session_expired);
    spoil("game/player/PlayerInfo", "answer", 1, session_expired);
    for (const char* words : {"once", "again"}) say(words);
    ASSERT_TRUE(reads("Ardent : again"));
    // The window shows the newest line first, so "again" before "once" means that both lines kept
    // their order.
    EXPECT_THAT(text("text_chat"), testing::ContainsRegex("Ardent : again.*Ardent : once"));
    EXPECT_THAT(text("text_chat"), Not(HasSubstr("Not sent")));
    EXPECT_THAT(newRequests(), HasSubstr("auth/UserLogin"));

    spoil("chat", "answer", 1, session_expired);
    spoil("game/player/PlayerInfo", "held"); // a slow server
    // The lines are typed while the client still waits for PlayerInfo. The two equal ones must
    // both arrive: a client that took the second "ha" for a repetition of the first would lose it.
    for (const char* words : {"ha", "ha", "second"}) {
        say(words);
        pass(0.5);
    }
    spoil("game/player/PlayerInfo", "held", 0);
    ASSERT_TRUE(reads("Ardent : second"));
    EXPECT_THAT(text("text_chat"), testing::ContainsRegex("Ardent : second.*Ardent : ha.*Ardent : ha"));

    // With the chat refusing each attempt, the client must stop at some point and give the line
    // back.
    spoil("chat", "answer", 99, session_expired);
    say("in vain");
    EXPECT_TRUE(reads("The chat doesn't answer. Not sent: in vain"));
    EXPECT_EQ(text("text_input"), "in vain");
}

/// After a long pause, the chat waits for a tap before it goes on. A line that the player types needs no tap.
TEST_F(Chats, TypedLinesRenewTheSession)
{
    // Each path gives the expired answer only once, so this is called again before the second part
    // of the test.
    const auto endSession = [] {
        for (const char* path : {"chat", "game/player/PlayerInfo"}) spoil(path, "answer", 1, session_expired);
    };
    open();
    pass(4);
    newRequests();
    endSession();
    pass(0.5);
    EXPECT_THAT(newRequests(), Not(HasSubstr("auth/UserLogin")));
    endSession();
    say("back");
    EXPECT_TRUE(reads("Ardent : back"));
    EXPECT_THAT(newRequests(), HasSubstr("auth/UserLogin"));
}

/// The answers to two lines are lost, and the session has ended. The client must still find out what became of both.
TEST_F(Chats, LostLinesReturnAfterTheSessionHasEnded)
{
    open();
    behave("strict single");
    const ClientProperty& own = GameData::prop;
    // A second login with the player's own ids ends the session of the client under test. The
    // class name is needed because asOther() of this fixture hides the one of the base class.
    OnlineTest::asOther("game/auth/UserLogin?" +
                        Parameters({{"uid1", own.uid1}, {"uid2", own.uid2}, {"provider", own.provider}}).encoded());
    spoil("chat", "status");
    for (const char* words : {"one", "two"}) say(words);
    EXPECT_TRUE(reads("Not sent: one"));
    EXPECT_TRUE(reads("Not sent: two"));
}

TEST_F(Chats, GuildChatBelongsToTheCurrentGuild)
{
    // Leaves the client with the guild tab open and the focus in the input field, ready for say().
    // The popup of the guild must be confirmed and closed before the chat can be opened.
    const auto join = [&](int guild) {
        GuildLogic::join(guild, "", GuildLobbyPage::enter);
        waitForCover();
        for (const char* part : {"btn_ok", "btn_close", "btn_open", "btn_guild"}) tap(part);
        tap("text_input");
    };
    // Closes the chat window first, then leaves the guild and closes what opens after that.
    const auto leave = [&] {
        tap("btn_close");
        GuildLogic::doExit();
        waitForCover();
        for (const char* part : {"btn_ok", "btn_close"}) tap(part);
    };
    join(1);
    for (const char* words : {"one", "two"}) say(words);
    ASSERT_TRUE(reads("Ardent : two"));
    leave();
    // The bar must forget the guild's lines at once, not only when another guild is joined.
    EXPECT_THAT(text("insChatBar.text_chat"), Not(HasSubstr("Ardent : two")));
    join(2);
    EXPECT_THAT(text("text_chat"), Not(HasSubstr("Ardent : two"))) << "lines of the former guild must not be shown";
    say("three");
    EXPECT_TRUE(reads("Ardent : three"));

    // The other members expel the player, and the client doesn't know yet.
    set("guild_member." + std::to_string(GameData::player->id) + ".player_id=1");
    say("four");
    EXPECT_TRUE(reads("You are no longer a member here. Not sent: four"));
    EXPECT_EQ(text("text_input"), "four");

    // The client learns that the player was expelled. The line for the guild must not go to the public chat.
    receive("<player><guild_id>0</guild_id><guild_name/></player>");
    seconds(0.1);
    // The field still holds "four" from the refused attempt, so Enter tries to send it again. It
    // must stay there, since the guild for which it was written is gone.
    Stage::focus()->key(Key::Enter);
    EXPECT_EQ(text("text_input"), "four");
}

TEST_F(Chats, RefusesForbiddenWordsAndTooManyLines)
{
    open();
    newRequests();
    say("you idiot");
    EXPECT_THAT(text("text_chat"), HasSubstr("can't be used"));
    EXPECT_THAT(newRequests(), Not(HasSubstr("msg=")));
    EXPECT_EQ(text("text_input"), "you idiot") << "the player must be able to correct the line";
    // Together with the first attempt, the forbidden line is refused five times. If refusals
    // counted, one of the four lines below would already be "too often".
    for (int i = 0; i < 4; ++i) Stage::focus()->key(Key::Enter);
    // The field is emptied directly, because say() would only add to the refused text.
    Page::find<ChatPage>()->part<InputField>("instChatMain.text_input").setText("");
    for (const char* words : {"one", "two", "three", "four"}) say(words);
    EXPECT_THAT(text("text_chat"), Not(HasSubstr("too often"))) << "refused lines must not count as sent";
    say("five");
    EXPECT_THAT(text("text_chat"), HasSubstr("too often"));
    EXPECT_EQ(text("text_input"), "five") << "the refused text must stay";
    tap("btn_guild");
    EXPECT_THAT(text("text_message"), HasSubstr("Join a guild"));
}

TEST_F(Chats, SurvivesThousandsOfLinesAndInvalidOnes)
{
    open();
    // The ids exceed 32 bits, "7x" is no whole number and 1e300 fits into no integer type. One
    // line is empty, another has neither name nor message. The readable line must appear all the
    // same.
    spoil(
        "chat", "answer", 1,
        "<response><chat_log_list><chat_log><id>9000000000</id><name>Wren</name><msg>late</msg><chat_at>7x</chat_at></"
        "chat_log>"
        "<chat_log/><chat_log><id>9000000001</id><chat_at>1e300</chat_at></chat_log></chat_log_list><notice/></"
        "response>");
    EXPECT_TRUE(reads("Wren : late"));
    spoil("chat", "crowd"); // answers with 10,000 lines; the last line has 1 MB
    ASSERT_TRUE(until([] { return ChatLogic::getLogList("", 1).front().find("mmm") != std::string::npos; }));
    // The client keeps only the newest 33 lines, however many are asked for.
    EXPECT_EQ(ChatLogic::getLogList("", 10'000).size(), 33u);
    EXPECT_LT(ChatLogic::getLogList("", 1).front().size(), 1000u);
    EXPECT_THAT(ChatLogic::getLogList("", 2).front(), HasSubstr("line 9999"));
}

/// The conversations of simulated players.
class Conversations : public testing::Test {
protected:
    // Times are in seconds, so a day has 86,400.
    static constexpr int minute = 60, day = 24 * 60 * minute;

    // The tables are loaded here, before a test creates its Chat.
    Conversations() { Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world")); }

    const Chat::Speaker reader{"Ann", "0", "0", "0", "0"};
    const double now = Calendar::at(12);
};

TEST_F(Conversations, StayTheSameAfterARestart)
{
    Chat chat;
    // This chat is asked once a minute for an hour, the restarted one only once at the end. Both
    // must give the same lines, so these may depend on the time but not on earlier requests.
    for (double time = now - 60 * minute; time < now; time += minute) chat.answer(reader, 0, "en", time);
    const std::string restarted = Chat().answer(reader, 0, "en", now);
    // Without a line, find() below would return npos and substr() would throw.
    ASSERT_THAT(restarted, HasSubstr("<chat_log>"));
    // Only the end is compared, from the first line of the restarted chat on, because the older
    // chat may have more before it.
    EXPECT_THAT(chat.answer(reader, 0, "en", now), testing::EndsWith(restarted.substr(restarted.find("<chat_log>"))));
}

TEST_F(Conversations, GreetAtTheRightTimeOfDay)
{
    // `until` is exclusive: "Good night" is right from 19:00 to 23:59. From 19:00 on, "Good
    // evening" is right as well.
    const struct {
        const char* greeting;
        int from, until;
    } greetings[] = {{"Good morning", 4, 12}, {"Good evening", 16, 24}, {"Good night", 19, 24}};
    std::set<std::string> heard;
    Chat chat;
    std::int64_t last = 0;
    // Fifteen days in steps of ten minutes make 2160 requests. Each passes the id of the last line
    // seen, so that the chat can go on from there.
    for (double time = now; time < now + 15 * day; time += 10 * minute) {
        const auto answer = Element::parse(chat.answer(reader, last, "en", time));
        for (const Element& line : answer.root.child("chat_log_list").children()) {
            last = line.whole("id");
            // chat_at is in milliseconds, while the calendar counts in seconds.
            const int hour = Calendar::dateOf(line.real("chat_at") / 1000).tm_hour;
            for (const auto& [greeting, from, until] : greetings) {
                if (line.text("msg").find(greeting) == std::string::npos) continue;
                heard.insert(greeting);
                EXPECT_TRUE(from <= hour && hour < until) << greeting << " at " << hour;
            }
        }
    }
    // Each greeting must have been heard at least once, or the check of the hours would have
    // proved nothing.
    EXPECT_EQ(heard.size(), std::size(greetings));
}

} // namespace
