// Tests of the login, from the title to the town, with the local server.

#include <cairo.h>
#include <gmock/gmock.h>
#include <openssl/evp.h>

#include <algorithm>
#include <fstream>
#include <set>
#include <sstream>

#include "OnlineTest.h"
#include "game/Setting.h"
#include "game/common/InterDevice.h"
#include "game/common/data/ImageResource.h"
#include "game/common/dl/DLManager.h"
#include "game/control/GameVarControl.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/PvpData.h"
#include "game/data/QuestData.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Pvp.h"
#include "game/data/bean/Server.h"
#include "game/data/constant/ConstDefence3.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/display/popup/Popup.h"
#include "game/logic/Action.h"
#include "game/logic/GachaLogic.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/LoginServer.h"
#include "game/logic/MailLogic.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/PvpLogic.h"
#include "game/logic/RaidLogic.h"
#include "game/main/ClientProperty.h"
#include "game/main/Settings.h"
#include "platform/Canvas.h"
#include "platform/Http.h"
#include "platform/InputField.h"
#include "platform/Module.h"
#include "platform/Storage.h"
#include "platform/Typing.h"

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

namespace {

// The tests steer the local server with spoil(path, kind, times, text), which changes how it
// answers the next requests for a path. A count of 0 ends this, and lets a held answer go. The
// requests that arrived are read with newRequests, which returns those since its last call, so
// many tests call it once just to empty the log.
class Login : public OnlineTest {
protected:
    // The game first announces the return in a popup, and goes to the title when the player
    // confirms it. A failed assertion ends only this helper, and the calling test goes on.
    void returnToTitle()
    {
        GameServer::returnToTitle();
        ASSERT_TRUE(untilShown("simple"));
        tap("btn_ok");
        ASSERT_TRUE(untilShown("title"));
    }

    // Gives an empty text if the part isn't a text field, so that a comparison fails instead of a
    // crash.
    static std::string message()
    {
        auto* field = dynamic_cast<TextField*>(Popup::getPopup("simple")->findPart("text_message"));
        return field ? field->text() : "";
    }
};

TEST_F(Login, ReturningPlayerEntersTheTown)
{
    login();
    EXPECT_EQ(GameData::player->name, "Ardent");
    EXPECT_THAT(asOther("game/player/PlayerInfo"), HasSubstr("<name>Ardent2</name>"))
        << "another player must have another name";
    EXPECT_EQ(GameData::myServer->name, "Olympus");
    EXPECT_EQ(HeroData::getModel(111)->name, "Zeus");
    EXPECT_GT(HeroData::getAtk(111), HeroData::getBaseAtk(111));
    EXPECT_EQ(AttackData::getSectionModel(1)->stage_map.size(), 20u);
    EXPECT_EQ(AttackData::tower_init_map.size(), 32u);
    EXPECT_FALSE(QuestData::quest_list.empty());
    EXPECT_TRUE(Classes::hasClass("game.play3.Play3Base")) << "the engines must be loaded from their modules";
    EXPECT_TRUE(untilAsked("login/Report"));

    // Builds the record of an earlier login on one server, with the time of that login.
    const auto row = [](const char* id, const char* at) {
        return "<device_server><server_id>" + std::string(id) + "</server_id><name>A</name><login_at>" + at +
               "</login_at></device_server>";
    };
    // Server 2 has the later login, 7 against 5, so it must win over the first server in the list.
    spoil("login/Login", "answer", 1,
          "<r><server_list><server><id>1</id></server><server><id>2</id></server></server_list><device_server_list>" +
              row("1", "5") + row("2", "7") + "</device_server_list></r>");
    start();
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    EXPECT_EQ(GameData::myServer->id, 2) << "the server of the last login must be selected";
    const std::string requests = newRequests();
    // The log has one request per line. Only the line of this request is examined, because other
    // requests may contain the locale.
    const auto asked = requests.find("login/Login");
    EXPECT_THAT(requests.substr(asked, requests.find('\n', asked) - asked), Not(HasSubstr("locale")));
}

/// The client explains why the player can't use a name, for example because another player has it.
TEST_F(Login, NamesAreCheckedAndUnique)
{
    // These names contain "Gm" and "admin" inside a word. The filter must refuse such words only
    // where they aren't part of a harmless name.
    for (const char* name : {"Gmork", "Badminton"})
        EXPECT_THAT(asOther("game/auth/doRegister?name=" + std::string(name)), Not(HasSubstr("message")))
            << name << " must not be taken for a name of the staff";
    // Another player takes this name first, so the lower-case "anna" below shows that capitals
    // make no difference.
    asOther("game/auth/doRegister?name=Anna");
    beginAs("new");
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    tap("btn_connect");
    ASSERT_TRUE(untilShown("create_id"));
    // The first button opens a question and the second confirms it. The server's refusal then
    // comes as another popup, which the loop below closes before the next name.
    const auto choose = [&](const char* name) {
        dynamic_cast<InputField&>(*Page::getPage("create_id")->findPart("text_input_name")).setText(name);
        tap("btn_create");
        tap("btn_ok");
        waitForCover();
    };
    // Several rows are lookalikes: Cyrillic letters, full-width letters, a zero-width joiner or
    // space inside a word, and Hangul fillers, which look blank. The server must see through them,
    // or a player could pose as another one or as the staff.
    const std::pair<const char*, const char*> refused[] = {{"anna", "already has this name"},
                                                           {"MerryFox", "already has this name"},
                                                           {"Tom | Jerry", "Special characters"},
                                                           {"@1798", "can't be used"},
                                                           {"[GM] Wren", "words that can't be used"},
                                                           {"АДМИН", "words that can't be used"},
                                                           {"ＧＭ", "words that can't be used"},
                                                           {"[G\u200dM]", "words that can't be used"},
                                                           {"Merry\u200bFox", "already has this name"},
                                                           {"\u3164\u3164", "can't be used"},
                                                           {"A", "too short"}};
    for (const auto& [name, reason] : refused) {
        choose(name);
        EXPECT_THAT(message(), HasSubstr(reason)) << name;
        tap("btn_ok");
    }
    // The sign alone doesn't forbid a name: "@1798" is refused, but this one has letters. Mail
    // must reach its owner too, so the receiver must not be read as something other than a name.
    choose("@Rowan");
    EXPECT_EQ(GameData::player->name, "@Rowan");
    EXPECT_THAT(asOther("game/mail/doSendMail?receiver=@Rowan&title=Hello&msg=Hi"), Not(HasSubstr("message")));
}

/// The field cuts a name that is too long, before the player is asked to confirm it.
TEST_F(Login, LongNamesAreCut)
{
    beginAs("new");
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    tap("btn_connect");
    ASSERT_TRUE(untilShown("create_id"));
    tap("text_input_name");
    // Typing goes to the part with the focus, which the tap above has given to the field. setText
    // isn't used here, because the test is about what typing does.
    Stage::focus()->typed("Rowan of the Lanterns");
    Stage::focus()->key(Key::Enter);
    // Twelve of the 21 characters remain. The line break right after them shows that nothing
    // follows the cut name in the question.
    EXPECT_THAT(text("text_message"), HasSubstr("Rowan of the\n"));
    tap("btn_ok");
    EXPECT_TRUE(untilShown("defence"));
    EXPECT_EQ(GameData::player->name, "Rowan of the");
}

/// On a computer, players type their name without a tap. An on-screen keyboard appears only after a tap.
TEST_F(Login, NewPlayersCanTypeAtOnce)
{
    beginAs("new");
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    tap("btn_connect");
    ASSERT_TRUE(untilShown("create_id"));
    const auto page = Page::getPage("create_id");
    const TextField &name = page->part("text_input_name"), &hint = page->part("lbl_text_name");
    Typing typing;
    // This letter comes without a tap while an on-screen keyboard is in use, so the field must
    // ignore it. The flag is static and is set back at once, because the rest of the test plays on
    // a computer.
    InputField::on_screen_keyboard = true;
    typing.typed("R", true);
    InputField::on_screen_keyboard = false;
    // No name has been entered, so this opens a popup, and the next letter must not reach the
    // field behind it. The empty name below therefore covers both letters.
    tap("btn_create");
    typing.typed("o", true);
    EXPECT_EQ(name.text(), "") << "a popup covers the field";
    tap("btn_ok");
    EXPECT_TRUE(hint.visible);
    // An input method shows a syllable before it is complete. The field must display it and hide
    // its hint already, and the call of typed then makes the syllable final.
    typing.composing("로");
    EXPECT_EQ(name.text(), "로");
    EXPECT_FALSE(hint.visible);
    typing.typed("로", false);
    // Even without the focus, the page must pass keys on to the field, so Backspace removes the
    // syllable.
    Stage::focus(nullptr);
    typing.key(Key::Backspace, {});
    EXPECT_EQ(name.text(), "");
}

/// The answer to the login arrives late, after the game's tables. The client must not log in again, or load a table
/// again.
TEST_F(Login, SlowConnectionLoadsNothingTwice)
{
    // The login's answer waits at the server while the tables arrive, which reverses the usual
    // order. The second spoil lets it go.
    spoil("game/auth/DeviceLogin", "held");
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    tap("btn_connect");
    pass(0.1);
    spoil("game/auth/DeviceLogin", "held", 0);
    ASSERT_TRUE(untilShown("frame"));
    waitForCover();
    std::istringstream requests(newRequests());
    std::set<std::string> paths;
    // Cuts each request at the question mark, so a table that is requested again with other
    // parameters also counts as repeated. insert reports false for a path that is already known.
    for (std::string request; std::getline(requests, request);)
        if (request.starts_with("game/auth") || request.starts_with("game/model"))
            EXPECT_TRUE(paths.insert(request.substr(0, request.find('?'))).second) << request;
    // Makes sure that the log really contained the tables. With an empty log, the loop would check
    // nothing.
    EXPECT_GT(paths.size(), 30u);
}

TEST_F(Login, NewPlayerChoosesAName)
{
    // The answer has a player with an id but without a name, which leads to the page for choosing
    // one.
    spoil("game/auth/UserLogin", "answer", 1, "<r><player><id>5</id></player><player_pvp/></r>");
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    tap("btn_connect");
    ASSERT_TRUE(untilShown("create_id"));

    tap("btn_create");
    EXPECT_THAT(shown(), Contains("simple")) << "a name is needed";
    tap("btn_ok");
    auto& name = dynamic_cast<InputField&>(*Page::getPage("create_id")->findPart("text_input_name"));
    name.setText("MerryFox");
    tap("btn_create");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple")) << "the name is taken";
    tap("btn_ok");

    name.setText("<b>Rowan</b> &");
    tap("btn_create");
    auto& question = dynamic_cast<TextField&>(*Popup::getPopup("decide")->findPart("text_message"));
    // Text fields may treat angle brackets as markup. The question must show them literally, or
    // the player would confirm a name other than the typed one.
    EXPECT_THAT(question.text(), HasSubstr("<b>Rowan</b> &")) << "the name must be shown as it was typed";
    // The back key answers the question with no, so this name isn't registered and the page stays
    // open for the next one.
    backKey();

    name.setText("Rowan");
    tap("btn_create");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("defence"));
    EXPECT_EQ(GameData::player->name, "Rowan");
    tap("btn_pause");
    tap("btn_give_up");
    EXPECT_TRUE(untilShown("frame")) << "the town must follow the first battle, whatever its result";
}

TEST_F(Login, ClosedServerLeavesTheListOpen)
{
    // The answer lists one server that is closed and gives its message, but no earlier logins, so
    // the client can't select a server itself.
    spoil("login/Login", "answer", 1,
          "<r><server_list><server><id>1</id><state>2</state><name>Asgard</name><message>Back at "
          "noon</message></server></server_list></r>");
    ASSERT_TRUE(untilShown("select_server")) << "without an earlier login, the list opens by itself";
    Popup::getPopup("select_server");
    tap(Point{910, 285});
    EXPECT_THAT(shown(), Contains("simple"));
    EXPECT_EQ(message(), "Back at noon");
    // The shown screens are in their order on the stage, with the topmost last.
    EXPECT_EQ(shown().back(), "simple") << "the message must be above the list";
    tap("btn_ok");
    EXPECT_THAT(shown(), Contains("select_server")) << "the player can choose again";
    EXPECT_EQ(GameData::myServer, nullptr) << "a server that refuses isn't chosen";
}

TEST_F(Login, KoreanPlayersReadTheTermsFirst)
{
    InterDevice::on_back_button.unregisterAll();
    // Changes the saved values to those of a Korean player at the first start. They must be
    // written before start, which reads them.
    Storage::Values values = Storage::readValues("td");
    values["language"] = "ko";
    values.erase("first");
    Storage::writeValues("td", values);
    start();
    ASSERT_TRUE(untilShown("agree"));
    // Each of the two terms has its own button, and the popup stays until both are accepted.
    tap("btn_agree2");
    EXPECT_THAT(shown(), Contains("agree"));
    tap("btn_agree1");
    EXPECT_THAT(shown(), Not(Contains("agree")));
    EXPECT_TRUE(untilAsked("login/Term"));
    tap("btn_connect");
    ASSERT_TRUE(untilShown("frame"));
    waitForCover();
    returnToTitle();
    // Waits for the last request too, so that nothing of this session is still under way at the
    // next start.
    ASSERT_TRUE(until([] { return canTap("btn_connect") && !Http::active(); })) << "the terms are already accepted";

    // The acceptance must outlast a restart. Only resetTerm below brings the popup back.
    start();
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    EXPECT_THAT(shown(), Not(Contains("agree")));
    LoginServer::resetTerm(); // as when the player logs out
    EXPECT_TRUE(untilAsked("login/ResetTerm"));
    start();
    EXPECT_TRUE(untilShown("agree"));
}

TEST_F(Login, ServerListUsesTheNewLanguage)
{
    login();
    for (const auto& [language, status] : {std::pair("de", "Frei"), {"ch_hant", "流暢"}, {"pt_br", "Bom"}}) {
        // The status text comes with the server list, so it changes only when the client asks for
        // the list again, which start causes. The suffixes in two of the languages must survive
        // the way to the server.
        GameVarControl::toggleLanguage(language);
        start();
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        EXPECT_EQ(text("instMyServer.text_status"), status) << language;
    }
}

TEST_F(Login, RefusedLoginShowsItsReason)
{
    // Each case names the request that is refused, the answer to it, a part of the message that
    // the player reads, and whether the game closes afterwards. Only a ban closes it; after the
    // others, the player can try again.
    struct Case {
        const char *path, *answer, *text;
        bool ends;
    };
    for (const Case& refusal :
         {Case{"game/auth/DeviceLogin", "<r><ban_until>1425719100</ban_until><ban_message>Cheating</ban_message></r>",
               "Cheating", true},
          Case{"game/auth/DeviceLogin", "<r><version>9.0.0</version></r>", "new version", false},
          Case{"game/model/StageModelList", "<r><message type='2'>invalid_login</message></r>", "", false},
          Case{"game/auth/UserLogin", "<r><message type='2'>invalid_login</message></r>", "", false},
          // The server refuses all requests of the login, but the player reads the reason only once.
          Case{"game/", "<r><message type='2'>invalid_access</message></r>", "can't be done", false}}) {
        start();
        exits = 0;
        // Nine refusals are enough for one login, including the case whose path covers all
        // requests of the game.
        spoil(refusal.path, "answer", 9, refusal.answer);
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        tap("btn_connect");
        ASSERT_TRUE(untilShown("simple")) << refusal.answer;
        waitForCover();
        // Takes back the refusals that weren't used up, so that they can't hit the next case.
        spoil(refusal.path, "answer", 0);
        EXPECT_THAT(message(), HasSubstr(refusal.text));
        tap("btn_ok");
        EXPECT_EQ(exits > 0, refusal.ends) << refusal.answer;
        EXPECT_THAT(shown(), Not(Contains("frame")));
        EXPECT_EQ(canTap("btn_connect"), !refusal.ends) << "the player must be able to connect again";
    }
}

/// The server refuses the login while the game's tables are still loading. The client must drop these tables, because
/// the player may choose another server next. The loading bar must disappear, because it covers the login button.
TEST_F(Login, LateTablesAfterARefusalAreIgnored)
{
    const std::string refusal = "<r><message type='2'>invalid_login</message></r>";
    const std::string late = "<r><hero_model_list/></r>";
    // In the second pass, the player doesn't wait until the cover has gone. The new login then
    // begins while the late answer is still arriving.
    for (const bool hurries : {false, true}) {
        start();
        spoil("game/auth/DeviceLogin", "answer", 1, refusal);
        // The held answer has a list of heroes without any hero. If the client took it, the table
        // would end up empty, which the last check of the loop would notice.
        spoil("game/model/HeroModelList", "held", 1, late);
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        tap("btn_connect");
        ASSERT_TRUE(untilShown("simple"));
        seconds(0.4);
        tapUnchecked("btn_ok"); // while the tables are still loading
        seconds(0.4);
        spoil("game/model/HeroModelList", "held", 0);
        if (!hurries) waitForCover();
        EXPECT_FALSE(Page::getPage("title")->findPart("loading_bar")->visible);
        tapUnchecked("btn_connect");
        ASSERT_TRUE(untilShown("frame"));
        waitForCover();
        EXPECT_GT(HeroData::getHeroModelList().size(), 50u) << hurries;
    }
}

/// A table is lost before the server refuses the login. A retry would load all tables again, perhaps during the game.
TEST_F(Login, RefusedLoginNeedsNoRetry)
{
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    // The lost table brings up the popup for a retry first. Then the held refusal arrives, and its
    // message must replace that popup rather than wait behind it.
    spoil("game/model/HeroModelList", "status");
    spoil("game/auth/DeviceLogin", "held", 1, "<r><message type='2'>invalid_login</message></r>");
    tap("btn_connect");
    ASSERT_TRUE(untilShown("connect"));
    spoil("game/auth/DeviceLogin", "held", 0);
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(shown(), Not(Contains("connect")));
}

/// After a lost session, the player sees no message, but can connect again.
TEST_F(Login, PlayerCanConnectAgainAfterALostSession)
{
    for (const char* path : {"game/auth/DeviceLogin", "game/auth/UserLogin"}) {
        start();
        // The answer says that the session has expired, once for each of the two steps of a login.
        // The client can't renew a session during the login itself, so it has to go back to the
        // title.
        spoil(path, "answer", 1, session_expired);
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        tap("btn_connect");
        // The button is gone as soon as the login begins. Without this check, the wait below could
        // end before anything has happened.
        EXPECT_FALSE(canTap("btn_connect"));
        ASSERT_TRUE(until([] { return canTap("btn_connect"); })) << path;
        tap("btn_connect");
        EXPECT_TRUE(untilShown("frame"));
    }
}

/// Returns the names and texts of all visible parts, without digits, because countdowns change them.
std::string seenOn(const DisplayObject& part)
{
    // A hidden part also hides its children, so the walk stops here and leaves out whatever they
    // contain.
    if (!part.visible || !part.present) return "";
    std::string seen = part.name + " ";
    if (const auto* text = dynamic_cast<const TextField*>(&part)) seen += text->text() + "\n";
    if (const auto* container = dynamic_cast<const Container*>(&part))
        for (const auto& child : container->children()) seen += seenOn(*child);
    // Names lose their digits too, which does no harm, because all looks are treated alike. The
    // parameter is unsigned because std::isdigit is undefined for negative values, which bytes of
    // UTF-8 text can have as plain char.
    std::erase_if(seen, [](unsigned char letter) { return std::isdigit(letter); });
    return seen;
}

/// Returns what the screens with the player's data show when they open, before the server has answered.
std::map<std::string, std::string> lookAround()
{
    std::map<std::string, std::string> seen;
    for (const auto& [page, part] : {std::pair{"post", "list"},
                                     {"guild_lobby", "list"},
                                     {"friend", "list"},
                                     {"battle_arena", "instSlot_0"},
                                     {"battle_bossraid", "instlblNew_1"}}) {
        // The page is read right after it has loaded, and no time passes in between. What it shows
        // therefore comes from data that the client already had. Unloading it leaves the stage as
        // it was.
        GameView::loadPage(page);
        seen[page] = seenOn(*Page::getPage(page)->findPart(part));
        GameView::unloadPage(*Page::getPage(page));
    }
    GameView::loadPopup("battle_arena_rec");
    // Looks for the guild that the test below founds. Its name stands before the player's name, so
    // it appears in the log once the player has fought.
    const bool has_fought = seenOn(*Popup::getPopup("battle_arena_rec")).find("[Lions]") != std::string::npos;
    seen["battle log"] = has_fought ? "a battle of the player" : ""; // leaves out attacks by others, which are random
    GameView::unloadPopupByKey("battle_arena_rec");
    seen["bonuses"] = seenOn(*Page::getPage("frame")->findPart("instBufClip"));
    return seen;
}

/// After a login at the title, nothing of the last player may remain. A login after an expired session keeps
/// everything.
TEST_F(Login, NothingOfTheLastPlayerRemains)
{
    for (const char* place : {"arena_welcome", "raid_welcome"}) GameVarControl::save(place, true);
    login();
    const auto at_first = lookAround();
    waitForCover();

    // From here on, each place that lookAround visits gets something new: a guild, a battle, mail,
    // a raid reward, a bonus and a friend.
    GuildLogic::makeGuild("Lions", "", "", 10000, {});
    waitForCover();
    PvpLogic::rankingBattle(PvpData::ranking_player_list.front()->id, {});
    waitForCover();
    PvpLogic::reqBattleLogListForArenaPage();
    MailLogic::reqMailList();
    set("raid_player.reward=1");
    RaidLogic::raidPlayerInfo();
    spoil("game/item/GachaInfo", "answer", 1,
          "<r><double_event_model><exp>2</exp><remain>9000</remain></double_event_model></r>");
    ItemLogic::reqGachaPageOnly();
    receive("<mirrin_friend_list><mirrin_friend><friend_id>7</friend_id></mirrin_friend></mirrin_friend_list>");
    waitForCover();
    const auto later = lookAround();
    // Every place must have changed. A place that looks the same before and after would pass the
    // last check without proving anything.
    for (const auto& [place, sight] : at_first) EXPECT_NE(later.at(place), sight) << place;

    waitForCover();
    newRequests();
    // The client answers an expired session by logging in again on its own. This login is for the
    // same player, so the data must stay, unlike after a return to the title.
    spoil("game/player/PlayerInfo", "answer", 1, session_expired);
    PlayerLogic::reqPlayerInfo();
    waitForCover();
    EXPECT_THAT(newRequests(), HasSubstr("auth/UserLogin"));
    for (const auto& [place, sight] : lookAround())
        EXPECT_EQ(sight, later.at(place)) << "after an expired session: " << place;

    waitForCover();
    returnToTitle();
    // The server must forget the player's progress before the next login. Otherwise, the new data
    // itself would differ from the first look.
    ask("forget");
    login();
    for (const auto& [place, sight] : lookAround()) EXPECT_EQ(sight, at_first.at(place)) << place;
}

/// An answer that arrives after the return to the title is dropped. Otherwise, it could open a popup at the title. A
/// battle that the player has just started isn't requested any more.
TEST_F(Login, LateAnswersAreDroppedAtTheTitle)
{
    login();
    std::string come;
    tap("btn_attack");
    tap("btn_start"); // requests the battle when the curtain has closed
    GameServer::returnToTitle();
    ASSERT_TRUE(untilShown("simple"));
    // The question and the delayed call both start before the player confirms the return. They
    // note their arrival in a local text, so the test may not end while one of them can still run.
    Question("player/PlayerInfo").withoutCover().send([&](const Answer&) { come += " an answer"; });
    PlayerScoped::later([&] { come += " a delayed call"; }, 1000);
    tapUnchecked("btn_ok"); // without waiting for the answer
    seconds(3);             // the answer arrives afterwards
    EXPECT_THAT(shown(), Contains("title"));
    // Waits until no request is active, so the answer has certainly come in before the test looks
    // whether it was passed on.
    EXPECT_TRUE(until([] { return !Http::active(); }));
    EXPECT_EQ(come, "");
    EXPECT_THAT(newRequests(), Not(HasSubstr("defence/doDefence")));
}

/// A request has failed and will be sent again after a pause. If the player returns to the title during the pause, the
/// next login must not send this request.
TEST_F(Login, RequestsOfTheLastPlayerAreDropped)
{
    login();
    spoil("game/auth/UserLogin", "status");
    GameServer::renewGame(); // the request fails; the client plans to send it again after a pause
    waitForCover();
    returnToTitle();
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    // Empties the log at the title, so that the check counts only requests of the next login.
    newRequests();
    tap("btn_connect");
    // This is longer than the pause before a repetition, so a request left over from the last
    // player would show up in the log.
    seconds(5);
    ASSERT_TRUE(untilShown("frame"));
    const std::string requests = newRequests();
    // The first and the last occurrence are at the same place, so the login sent this request just
    // once.
    EXPECT_EQ(requests.find("auth/UserLogin"), requests.rfind("auth/UserLogin")) << requests;
}

TEST_F(Login, ValuesOfTheLastServerAreReplaced)
{
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    // The login below is called directly, without the button, so the server has to be chosen here
    // first.
    ASSERT_TRUE(LoginServer::select(GameData::myServer->id));
    // The order matters: the first answer sets a prize, and the second has no such value. The
    // prize must then disappear, or players would see the one of the server they left.
    for (const std::string prize : {"i1*5", ""}) {
        const std::string values = "<v><key>ValueGacha1</key><type>string</type><value>" + prize + "</value></v>";
        spoil("game/auth/DeviceLogin", "answer", 1, "<r><v_list>" + (prize.empty() ? "" : values) + "</v_list></r>");
        bool has_come = false;
        GameServer::deviceLogin([&] { has_come = true; });
        ASSERT_TRUE(until([&] { return has_come; }));
        EXPECT_EQ(GachaLogic::getDisplayGacha(1).reward_list.empty(), prize.empty());
    }
}

TEST_F(Login, RefusalLeadsBackWithoutALoginServer)
{
    // Without a login server, the game takes its data straight from the game server. Then there is
    // no list of servers, so the button to choose one must be missing after the refusal, while the
    // login itself can be repeated.
    Settings::property.base_xml_url = downloads() + "../game/";
    Settings::property.login_url.reset();
    Http::reset();
    spoil("game/auth/UserLogin", "answer", 1, "<r><message type='2'>invalid_login</message></r>");
    start();
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    EXPECT_FALSE(canTap("btn_server_select"));
    tap("btn_connect");
    EXPECT_TRUE(untilShown("frame"));
}

TEST_F(Login, FailedLoginCanBeRetried)
{
    for (const char* path : {"game/auth/DeviceLogin", "game/auth/UserLogin"}) {
        start();
        spoil(path, "status");
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        tap("btn_connect");
        ASSERT_TRUE(untilShown("simple")) << path;
        EXPECT_THAT(message(), HasSubstr("try again"));
        // Confirming the message repeats the login by itself, so the test doesn't press the
        // connect button again.
        tap("btn_ok");
        EXPECT_TRUE(untilShown("frame")) << path;
    }
}

TEST_F(Login, SurvivesABadNetwork)
{
    struct Case {
        const char *path, *kind;
    };
    // The faults hit different stages: a table that breaks off, one that fails, one that arrives
    // slowly without its list, and a module whose slow answer holds no module.
    for (const Case& fault : {Case{"game/model/HeroModelList", "cut"}, Case{"game/model/StageModelList", "status"},
                              Case{"game/model/DefenceEnemy", "drip"}, Case{"download/Battle.module", "drip"}}) {
        start();
        spoil(fault.path, fault.kind, 1, fault.kind == std::string("drip") ? "<r/>" : "");
        ASSERT_TRUE(until([] { return canTap("btn_connect"); })) << fault.path;
        tap("btn_connect");
        // Either a retry is offered, or the login has already got through without one.
        ASSERT_TRUE(until([] { return canTap("btn_ok") || GameData::player; })) << fault.path;
        while (canTap("btn_ok")) tap("btn_ok"); // retries
        EXPECT_TRUE(untilShown("frame")) << fault.path << " " << fault.kind;
    }
    // The slow answer was valid but had no list of enemies. The table with its 68 entries must
    // have stayed as it was.
    EXPECT_EQ(ConstDefence3::ENEMY_MODEL_XML.read().child("enemy_list").children("enemy").size(), 68u)
        << "an answer without its list must not replace a table";
}

TEST_F(Login, GameEndsIfNoServerAnswers)
{
    for (auto* address : {&Settings::property.login_url, &Settings::property.dl_list_url}) {
        // Nothing listens at this port, so the connection is refused at once. The old setting is
        // kept and put back, because the next pass and other tests need it.
        const auto before = std::exchange(*address, "http://127.0.0.1:1/");
        start();
        exits = 0;
        ASSERT_TRUE(untilShown("simple"));
        tap("btn_ok");
        EXPECT_EQ(exits, 1);
        *address = before;
    }
}

/// With the shipped settings, the game only tells the player that the service has ended, and closes.
TEST_F(Login, EndOfServiceClosesTheGame)
{
    for (const bool by_key : {false, true}) {
        waitForCover();
        newRequests();
        Setting::IS_SERVICE_ENDED = true;
        start();
        exits = 0;
        // Leaves enough time for requests that the start might still send. The last check of the
        // loop expects none at all.
        seconds(9);
        EXPECT_THAT(text("text_message"), HasSubstr("service has been over"));
        // Both ways of closing the message must end the game, so the back key can't lead past it
        // to the title.
        if (by_key)
            backKey();
        else
            tap("btn_ok");
        EXPECT_EQ(exits, 1) << (by_key ? "back key" : "button");
        EXPECT_EQ(newRequests(), "");
    }
}

TEST_F(Login, PromotionsComeOneByOne)
{
    const std::string picture = Settings::property.base_res_url.value() + "images/item/seal";
    // The count in the answer says 3, but the list has two promotions. The client must go by the
    // list, and must not wait for a third one.
    spoil("promotion/TessExtNotify/ExtNotify.aspx", "answer", 1,
          R"({"notilistcnt": 3, "notilist": [{"id": "a", "url": ")" + picture + R"("}, {"id": "b", "url": ")" +
              picture + R"("}]})");
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(untilShown("cross_promotion")) << i;
        tap("btn_promotion_quit");
        EXPECT_THAT(shown(), Not(Contains("cross_promotion")));
    }
    // The login works only if no promotion covers the title any more.
    login();
}

TEST_F(Login, AccountIsDeletedOnlyByThePhrase)
{
    login();
    GameView::loadPopup("exit");
    auto& input = dynamic_cast<InputField&>(*Popup::getPopup("exit")->findPart("text_input"));
    // Nothing has been typed yet, so the field shows only its placeholder. The client must not
    // take that text for the player's answer.
    tap("btn_ok");
    EXPECT_THAT(shown(), Contains("simple")) << "the placeholder isn't the phrase";
    tap("btn_ok");
    newRequests();
    input.setText("delete my account");
    // The first attempt to delete the account fails, which brings up the popup for a retry. The
    // change to the player's gold then comes with other news from the server and must not end the
    // retry.
    spoil("game/auth/GameLeave", "status");
    tap("btn_ok");
    ASSERT_TRUE(untilShown("connect"));
    set("player.gold=1"); // another change must not be taken for the deletion
    tap("btn_ok");
    ASSERT_TRUE(untilShown("simple"));
    // The deletion is sent again, and the accepted terms are taken back with it.
    EXPECT_THAT(newRequests(), AllOf(HasSubstr("game/auth/GameLeave"), HasSubstr("login/ResetTerm")));
    PlayerLogic::reqPlayerInfo(); // simulates the end of a countdown, which causes this request
    pass(0.1);
    EXPECT_THAT(newRequests(), Not(HasSubstr("game/"))) << "a refusal would cause a login, which creates a new account";
    tap("btn_ok");
    EXPECT_EQ(exits, 1);
    start();
    // The list of servers may open by itself after the deletion, since no login is left that tells
    // which server to select. The test accepts both ways to connect.
    ASSERT_TRUE(until([] { return canTap("btn_connect") || canTap("row_0.btn_connect"); }));
    tap(canTap("btn_connect") ? "btn_connect" : "row_0.btn_connect");
    EXPECT_TRUE(untilShown("create_id")) << "the account must be gone";
}

/// The server has deleted the account, which ends the session. It refuses a question before the answer to the deletion
/// arrives, so the client has begun to log in again. Then this login is lost.
TEST_F(Login, ADeletedAccountIsNotRenewedByALateLogin)
{
    login();
    spoil("game/player/PlayerInfo", "answer", 1, session_expired);
    // The answer comes slowly and can't be read in the end, so this login is lost after the
    // deletion has been answered.
    spoil("game/auth/DeviceLogin", "drip", 1, std::string(100, '-'));
    spoil("game/auth/GameLeave", "held");
    newRequests();
    // The deletion goes first but its answer is held. The question after it meets the ended
    // session, and so makes the client log in again.
    PlayerLogic::doGameLeave();
    PlayerLogic::reqPlayerInfo();
    while (newRequests().find("auth/DeviceLogin") == std::string::npos) Http::wait(1);
    // The loop has waited for the renewal to begin, so the answer to the deletion now arrives in
    // the middle of it.
    spoil("game/auth/GameLeave", "held", 0);
    ASSERT_TRUE(untilShown("simple"));
    pass(0.5);
    // The loop has already taken the request of the first renewal out of the log. Anything found
    // here would be a further login, which would create a new account.
    EXPECT_THAT(newRequests(), Not(HasSubstr("auth/")));
}

TEST_F(Login, UnreadableAnswersCanBeRetried)
{
    // Two broken answers need two retries, and the third request gets the real table. Each retry
    // must offer the next one if it fails too.
    spoil("game/model/TipModelList", "answer", 2, "<html><body>Gateway error");
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    tap("btn_connect");
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(untilShown("connect"));
        tap("btn_ok");
    }
    EXPECT_TRUE(untilShown("frame"));
}

TEST_F(Login, NothingSecretIsLogged)
{
    login();
    // The player's id must not appear, neither alone nor with its key. The last text would show
    // that whole requests with their parameters are logged.
    for (const std::string& secret : {GameData::prop.uid1, std::string("uid1="), std::string("&locale=")})
        EXPECT_FALSE(hasLogged(secret)) << secret;
}

TEST_F(Login, ModulesNeedTheirSignature)
{
    // The key has the right length, 64 hexadecimal digits for 32 bytes, so the module is refused
    // for its signature and not for an unusable key.
    const std::string key = std::exchange(Setting::MODULE_KEY, std::string(64, 'a'));
    // The file lies in the folder for downloads, so loadSwf finds it there and gets as far as the
    // signature.
    Storage::write("dl/Stranger.module", std::string(1000, 'x'));
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    bool loaded = false;
    DLManager::loadSwf("Stranger.module", [&] { loaded = true; });
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_FALSE(loaded);
    EXPECT_TRUE(hasLogged("its signature does not fit"));
    EXPECT_EQ(Module::load(std::string(1000, 'x'), "", "Stranger"), "its signature does not fit");
    tap("btn_ok");
    EXPECT_EQ(exits, 1);
    Setting::MODULE_KEY = key;
}

/// The client refuses a module of another build, because the module would misread the client's records and crash.
TEST_F(Login, ModulesOfAnotherBuildAreRefused)
{
    // The test makes its own key pair and signs the module with it. The signature is therefore
    // right, and only the build named in the module's text can be the reason for the refusal.
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(EVP_PKEY_Q_keygen(nullptr, nullptr, "ED25519"),
                                                                  EVP_PKEY_free);
    const std::unique_ptr<EVP_MD_CTX, decltype(&EVP_MD_CTX_free)> context(EVP_MD_CTX_new(), EVP_MD_CTX_free);
    // A signed module ends with its 64 bytes of signature. The buffers get their final sizes here,
    // 64 and 32 bytes, because OpenSSL writes into them directly.
    std::string module = "a library\nSound 0123456789abcdef\n", signature(64, ' '), public_key(32, ' ');
    const auto bytesOf = [](std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); };
    std::size_t size = signature.size(), key_size = public_key.size();
    // Ed25519 hashes the message itself, so no digest is given, and the whole text has to be
    // signed in a single call.
    EVP_DigestSignInit(context.get(), nullptr, nullptr, nullptr, key.get());
    EVP_DigestSign(context.get(), bytesOf(signature), &size, bytesOf(module), module.size());
    EVP_PKEY_get_raw_public_key(key.get(), bytesOf(public_key), &key_size);
    // OpenSSL ends the text with a null character, which needs one more place: 2 * 32 + 1 = 65.
    // pop_back removes it again, which leaves 64 digits. The separator 0 means that nothing stands
    // between the bytes.
    Setting::MODULE_KEY.resize(2 * key_size + 1);
    OPENSSL_buf2hexstr_ex(Setting::MODULE_KEY.data(), Setting::MODULE_KEY.size(), nullptr, bytesOf(public_key), 32, 0);
    Setting::MODULE_KEY.pop_back();

    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    // The server has the same module as the folder, so loading it again wouldn't help. The client
    // must ask for a new version of the program instead.
    spoil("download/Sound.module", "answer", 1, module + signature);
    Storage::write("dl/Sound.module", module + signature);
    DLManager::loadSwf("Sound.module", [] { ADD_FAILURE(); });
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_THAT(message(), HasSubstr("new version"));
    tap("btn_ok");
    EXPECT_EQ(exits, 1);
}

/// A version can be any text. A file is loaded again when its version has changed.
TEST_F(Login, NewVersionReloadsTheModules)
{
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    newRequests(); // leaves out the downloads of the first start
    // The first version is new, the second is the same, and the third differs, so two downloads
    // are expected. The third would count as older if versions were compared by size, but any
    // change must cause a download.
    for (const char* version : {"2015-03-02 (r7)", "2015-03-02 (r7)", "1"}) {
        // The first line of a list is the address for the downloads. Each further line has a name,
        // a file, a version and a kind, with tabs between them.
        std::string list = downloads() + "\n";
        for (const std::string module : {"Sound", "Battle", "Defence3", "DefenceResource"})
            list += module + "\t" + module + ".module\t" + version + "\tswf\n";
        startWithList(list);
        login();
    }
    const std::string requests = newRequests();
    std::size_t times = 0;
    // Counts the requests for one module. Moving on by one character after each hit keeps the
    // search from finding the same place again.
    for (std::size_t at = 0; (at = requests.find("Battle.module", at)) != std::string::npos; ++at) ++times;
    EXPECT_EQ(times, 2u);
}

TEST_F(Login, UnsavedDownloadsAreRepeated)
{
    // The client can't save "news" while this folder exists. After the first attempt, the client deletes the folder.
    std::filesystem::create_directories(storage / "dl/news.new");
    // The first download can't be saved, so the second start must repeat it. That one is saved,
    // and the third start needs no download.
    for (const bool is_downloaded : {true, true, false}) {
        spoil("download/news", "answer", 1, "The war is over.");
        startWithList(downloads() + "\nNews\tnews\t1\ttext\n");
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        EXPECT_EQ(newRequests().find("download/news") != std::string::npos, is_downloaded);
    }
}

/// On a full disk, the client downloads a module once more, into memory.
TEST_F(Login, UnsavedModulesAreLoaded)
{
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    Storage::remove("dl/Battle.module");
    // This folder isn't empty, unlike the one in the test above, so it stays in the way of every
    // attempt to save the file.
    std::filesystem::create_directories(storage / "dl/Battle.module.new/folder"); // the client can't save the module
    newRequests();
    startWithList(downloads() + "\nBattle\tBattle.module\t2\tswf\n");
    login();
    const std::string requests = newRequests(), module = "download/Battle.module";
    // Together, these two checks mean exactly two requests: the first isn't the last, but the
    // second is.
    EXPECT_NE(requests.find(module), requests.rfind(module));
    EXPECT_EQ(requests.find(module, requests.find(module) + 1), requests.rfind(module)) << requests;
}

/// A download may be larger than any answer that is kept in memory. A broken one must not replace the old file.
TEST_F(Login, LargeFilesAreDownloadedWhole)
{
    // This makes 65 MiB, more than the client accepts for an answer in memory.
    const std::string film(65u << 20, 'x'), list = downloads() + "\nFilm\tfilm\t";
    bool is_refused = false;
    // One answer is for the request into memory, which must be refused, and the other for the
    // download into a file, which must succeed.
    spoil("download/film", "answer", 2, film);
    Http::get(downloads() + "film", [&](const HttpAnswer& answer) { is_refused = !answer.ok; });
    ASSERT_TRUE(until([&] { return is_refused; })) << "an endless answer would use up the memory";
    startWithList(list + "1\tvideo\n");
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    // Compares inside EXPECT_TRUE, because EXPECT_EQ would print both texts of 65 MiB if they
    // differed.
    EXPECT_TRUE(Storage::read("dl/film") == film);

    // The new version makes the client load the file again, but all three attempts break off. Then
    // it gives up with a message, keeps the old file and removes the partial one.
    spoil("download/film", "cut", 3);
    startWithList(list + "2\tvideo\n");
    ASSERT_TRUE(untilShown("simple"));
    EXPECT_TRUE(Storage::read("dl/film") == film);
    EXPECT_FALSE(std::filesystem::exists(storage / "dl/film.new"));
}

TEST_F(Login, FinishedDownloadsArentRepeatedWhenTheNextOneBreaks)
{
    // In the first pass, the second file breaks and a message ends the start. The next start must
    // request only that file, so the version of a finished file has to be saved before the whole
    // list is done.
    for (const bool breaks : {true, false}) {
        spoil("download/land", "answer", 1, "A valley");
        if (breaks)
            spoil("download/news", "cut", 3);
        else
            spoil("download/news", "answer", 1, "The war is over.");
        startWithList(downloads() + "\nLand\tland\t1\ttext\nNews\tnews\t1\ttext\n");
        ASSERT_TRUE(until([&] { return breaks ? shown().back() == "simple" : canTap("btn_connect"); }));
        EXPECT_EQ(newRequests().find("download/land") != std::string::npos, breaks);
    }
}

TEST_F(Login, DownloadsStayInTheirFolder)
{
    // The path would lead out of the folder for downloads. The client must skip this line and
    // still reach the title, without waiting for a server that doesn't exist.
    startWithList("http://127.0.0.1:1/\nbad\t../../escape\t1\ttext\n\n");
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    EXPECT_TRUE(hasLogged("refused a path"));
}

TEST_F(Login, PicturesAreDownloadedOnce)
{
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    newRequests();
    std::string delivered;
    // Notes who got an answer, and whether it came with a picture, as in "a+". The order of the
    // answers shows up as well.
    const auto ask = [&](const std::string& name, const std::string& who) {
        ImageResource::request(
            "images", name,
            [&](const auto& picture, const std::string& identifier) {
                delivered += identifier + (picture ? "+" : "-");
            },
            who, "png");
    };
    ask("land/place", "a");
    // The second request comes while the first is still under way. It must join that download, and
    // both callers get the picture in their order.
    ask("land/place", "b");
    ASSERT_TRUE(until([&] { return delivered == "a+b+"; }));
    ask("land/place", "c");
    EXPECT_EQ(delivered, "a+b+c+") << "a cached picture must arrive at once";
    const std::string requests = newRequests();
    EXPECT_EQ(requests.find("land/place"), requests.rfind("land/place"));

    // Neither an unreadable picture nor a path out of the folder may reach the caller, so this
    // text must stay empty.
    delivered.clear();
    spoil("resource/images/item/seal.png", "answer", 1, "no picture");
    ask("item/seal", "d");
    ASSERT_TRUE(until([&] { return hasLogged("is no picture"); }));
    ask("../td", "e");
    EXPECT_TRUE(hasLogged("leaves its folder"));
    EXPECT_EQ(delivered, "");
}

/// A picture is requested again after a server error, or if the answer is cut off.
TEST_F(Login, LostPicturesAreRequestedAgain)
{
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    Bitmap place;
    // The server fails as often as the third value says and then sends the picture, so the client
    // has to hold out for several attempts.
    for (const auto& [name, kind, times] : {std::tuple{"item/seal", "status", 2}, {"land/place", "cut", 3}}) {
        spoil("resource/images/" + std::string(name) + ".png", kind, times);
        ImageResource::show(place, "images", name, "png");
        EXPECT_TRUE(until([&] { return place.picture() != nullptr; })) << name;
    }
    newRequests();
    ImageResource::show(place, "images", "item/nothing", "png");
    ASSERT_TRUE(until([&] { return hasLogged("status 404"); }));
    // Gives the client time for a repetition, which must not come: a status of 404 is final, while
    // a server error may pass.
    seconds(10);
    const std::string requests = newRequests();
    EXPECT_EQ(requests.find("item/nothing"), requests.rfind("item/nothing"))
        << "a missing picture must not be requested again";
}

/// When the data has a new version, the client loads the pictures again. An old picture may not fit the new data: a
/// road could run below the towers.
TEST_F(Login, NewVersionReloadsThePictures)
{
    // The version decides each time: the first is new, the same one lets the saved picture be
    // used, and a changed one makes the client ask the server again.
    for (const auto& [version, comes] : {std::pair("1", true), {"1", false}, {"2", true}}) {
        startWithList(downloads() + "\nPictures\tpictures\t" + version + "\tpictures\n");
        ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
        // Empties the log after the start, so that only the request for this picture counts.
        newRequests();
        bool is_here = false;
        ImageResource::request(
            "images", "land/place", [&](const auto&, const auto&) { is_here = true; }, "", "png");
        ASSERT_TRUE(until([&] { return is_here; }));
        EXPECT_EQ(newRequests().find("land/place") != std::string::npos, comes) << version;
    }
}

/// The player sees only the page that was opened last, so its pictures are requested first.
TEST_F(Login, PicturesOfTheNewestPageComeFirst)
{
    // at_once is how many pictures the client requests at the same time. The first four old ones
    // start immediately, so the fifth, "old4", is the first that has to wait.
    constexpr int pictures = 20, at_once = 4;

    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    newRequests();
    for (const std::string page : {"old", "new"}) {
        for (int i = 0; i < pictures; ++i) ImageResource::request("images", page + std::to_string(i));
        seconds(0.1);
    }
    ASSERT_TRUE(until([] { return !Http::active(); }));
    const std::string requests = newRequests();
    // The dot after the name keeps "new1" from matching "new10".
    const auto place = [&](const std::string& picture) { return requests.find("images/" + picture + "."); };
    const std::size_t waited = place("old" + std::to_string(at_once));
    ASSERT_NE(waited, std::string::npos);
    int before = 0;
    // Counts the new pictures that were requested before the waiting old one. A picture that was
    // never requested has the position npos, which is not smaller, so it doesn't count.
    for (int i = 0; i < pictures; ++i) before += place("new" + std::to_string(i)) < waited;
    // At least 17 of the 20 must come first. The last few may overlap with the old picture,
    // because several requests run side by side and reach the server in varying order.
    EXPECT_GT(before, pictures - at_once) << "only the last new pictures may be requested at the same time\n"
                                          << requests;
}

/// Apps from an app store already contain the pictures, so the client needn't download them.
TEST_F(Login, PicturesCanComeWithTheProgram)
{
    // The name of the storage makes the folder unique, so test programs that run at the same time
    // don't share it. It lies beside the running program, which /proc/self/exe points to.
    const std::string folder = "pictures-of-" + storage.filename().string() + "/";
    const auto place = std::filesystem::read_symlink("/proc/self/exe").parent_path() / folder / "images/hero";
    std::filesystem::create_directories(place);
    const auto picture = std::make_shared<Picture>(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 24, 20), 1);
    cairo_surface_write_to_png(picture->surface(), (place / "zeus.png").c_str());
    ImageResource::init(folder);
    // Adds up the widths of the pictures that arrive. Only the first name has a file, with a width
    // of 24, so the sum also shows that nothing comes for the other one. No time passes, so the
    // picture must come at once.
    double width = 0;
    for (const char* name : {"hero/zeus", "hero/nobody"})
        ImageResource::request(
            "images", name, [&](const auto& got, const auto&) { width += got->width(); }, "", "png");
    EXPECT_EQ(width, 24);
    // Going up twice from the folder "hero" leads to the folder that the test has made, so nothing
    // else beside the program is deleted.
    std::filesystem::remove_all(place.parent_path().parent_path());
}

TEST_F(Login, UnusedPicturesAreFreed)
{
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    // A pixel takes 4 bytes, so each picture needs 2400 * 2000 * 4 = 19,200,000 bytes once it is
    // decoded. The file stays small, because the picture is blank.
    const auto huge = std::make_shared<Picture>(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, 2400, 2000), 1);
    std::string file;
    // Cairo calls this function with each piece of the file. A lambda without captures can serve
    // as a C callback, so the target comes through the first parameter.
    const auto append = [](void* to, const unsigned char* data, unsigned int size) {
        static_cast<std::string*>(to)->append(reinterpret_cast<const char*>(data), size);
        return CAIRO_STATUS_SUCCESS;
    };
    cairo_surface_write_to_png_stream(huge->surface(), append, &file);

    // The weak pointers show what is still in memory without keeping it there. Only the first
    // picture is held by the test, as if a page displayed it.
    std::map<std::string, std::weak_ptr<Picture>> had;
    std::shared_ptr<Picture> shown;
    for (const std::string name : {"shown", "passed", "last"}) {
        // The files are already in the folder for pictures, so the requests need no server.
        Storage::write("res/images/" + name, file);
        ImageResource::request("images", name, [&](const auto& picture, const std::string&) {
            had[name] = picture;
            if (!shown) shown = picture;
        });
    }
    EXPECT_EQ(had["shown"].lock(), shown);
    // Nobody holds this picture, and a newer one has come since, so it must make room. The newest
    // stays although nobody holds it either.
    EXPECT_TRUE(had["passed"].expired());
    EXPECT_FALSE(had["last"].expired());
}

TEST_F(Login, VersionsCompareByTheirNumbers)
{
    ASSERT_TRUE(until([] { return canTap("btn_connect"); }));
    ASSERT_TRUE(LoginServer::select(GameData::myServer->id));
    // As text, "1.0.9" would be greater than "1.0.12", but as numbers it is smaller, so the client
    // is new enough for it. "1.0.012" isn't accepted as another spelling of "1.0.12". Without a
    // minimum, any client is new enough.
    for (const auto& [minimum, enough] : std::map<std::string, bool>{
             {"1.0.12", true}, {"1.0.13", false}, {"1.0.9", true}, {"1.1.0", false}, {"1.0.012", false}, {"", true}}) {
        const std::string version = minimum.empty() ? "" : "<version>" + minimum + "</version>";
        spoil("game/auth/DeviceLogin", "answer", 1, "<r>" + version + "<iap_list/></r>");
        bool answered = false;
        GameServer::deviceLogin([&] { answered = true; });
        ASSERT_TRUE(until([&] { return answered; }));
        EXPECT_EQ(GameServer::checkVersion(), enough) << minimum;
    }
}

} // namespace
