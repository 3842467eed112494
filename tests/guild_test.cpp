// Tests of guilds: how the player finds, founds, leads and leaves a guild, and the gifts of its members.

#include <gmock/gmock.h>

#include "Actions.h"
#include "Calendar.h"
#include "Chat.h"
#include "Files.h"
#include "Guilds.h"
#include "Hands.h"
#include "OnlineTest.h"
#include "Rivals.h"
#include "Tables.h"
#include "game/data/Changes.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/MailData.h"
#include "game/data/Value.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/Page.h"
#include "game/display/popup/Popup.h"
#include "game/display/popup/main/GuildMemberInfo.h"
#include "game/display/popup/main/GuildSendPassPopup.h"
#include "game/logic/GameServer.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/PlayerLogic.h"
#include "platform/Clipboard.h"
#include "platform/InputField.h"
#include "platform/Stage.h"

namespace {

using testing::AllOf;
using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Plays through the life of a guild, first in the game and then on the simulated server alone. The
// fixture logs in and opens the guild page, and its helpers tap the same buttons as a player.
// `asOther()` sends requests for a second player, and `set()` changes the server's records without
// telling the game, so the game notices it only at its next request, often a `refresh()`. The last
// tests need no screen: they call `Actions`, `Chat` and the functions in `::Guilds` directly. The
// leading `::` is necessary there, because plain `Guilds` means the fixture in this namespace.
class Guilds : public OnlineTest {
protected:
    Guilds()
    {
        login();
        GameView::loadPage("guild");
        // The list of guilds must have arrived, since some tests read it in their first line.
        waitForCover();
    }

    /// Types `text` into a field of the popup `screen`, or of the guild page if `screen` is "guild".
    static void type(const std::string& screen, const std::string& field, const std::string& text)
    {
        // Pages and popups are looked up in different ways, and the cast gives both branches the
        // same type. The popup must be open already, because its pointer isn't checked.
        View& view = screen == "guild" ? static_cast<View&>(*Page::getPage(screen)) : *Popup::getPopup(screen);
        view.part<InputField>(field).setText(text);
    }

    void find(const std::string& name)
    {
        type("guild", "text_input_name", name);
        tap("btn_search");
        waitForCover();
    }

    // Opens the first row, so `name` must bring the wanted guild to the top of the results. The
    // server's message stays open, and the caller closes it with `btn_ok`.
    void join(const std::string& name)
    {
        find(name);
        tap("row_0.btn_guild_detail_info");
        tap("btn_join");
        waitForCover();
    }

    // The tap on `btn_ok` confirms the founding. If the server refuses, its message and the form
    // below it are both still open, and the caller has to close them. An empty password founds an
    // open guild.
    void found(const std::string& name, const std::string& password = "")
    {
        tap("btn_make_guild");
        type("guild_make", "text_input_guild_name", name);
        type("guild_make", "text_input_password", password);
        tap("btn_make");
        tap("btn_ok");
        waitForCover();
    }

    // Finds the first member of exactly this grade who isn't the player, and returns null if there
    // is none. Most callers use the result unchecked, so they need a guild that has such a member.
    static std::shared_ptr<GuildMember> other(int grade = GuildMember::Member)
    {
        for (const auto& member : GuildData::member_list)
            if (member->player_id != GameData::player->id && member->grade == grade) return member;
        return nullptr;
    }

    // Gives the beginning of a command for `set()`, such as "guild_member.7." for player 7. The
    // caller appends the field and its value.
    static std::string recordOf(const GuildMember& member)
    {
        return "guild_member." + std::to_string(member.player_id) + ".";
    }

    /// Returns the text of the message popup, even if a quest's effect is above it.
    static std::string message() { return Popup::getPopup("simple")->part<TextField>("text_message").text(); }

    // Loads the guild and the player again. After a `set()`, the game would otherwise go on
    // showing the old state.
    void refresh()
    {
        GuildLogic::requestCurrGuild();
        PlayerLogic::reqPlayerInfo();
        waitForCover();
    }
};

TEST_F(Guilds, SearchFindsAPartOfTheName)
{
    EXPECT_GE(GuildData::search_list.size(), 30u);
    // Capitals and the space at the end must not matter: "MOONR " finds "Moonrise".
    find("MOONR ");
    EXPECT_EQ(text("row_0.text_guild_name"), "Moonrise");
    EXPECT_EQ(GuildData::search_list.size(), 1u);
    find("no such guild");
    EXPECT_THAT(text("instBoxMsg.text_message"), HasSubstr("no guild of that name"));
    tap("btn_refresh");
    waitForCover();
    EXPECT_GE(GuildData::search_list.size(), 30u);
}

/// The player goes on typing after the Enter key, and searches again before the first answer arrives.
TEST_F(Guilds, ListFitsTheNameInTheField)
{
    // Drops the requests that the fixture has caused, so that the wait below is for the search
    // typed here.
    newRequests();
    // The first answer is held back, so that the second search begins while the first is still
    // open.
    spoil("game/guild/GuildList", "held");
    tap("text_input_name");
    Stage::focus()->typed("moon");
    Stage::focus()->key(Key::Enter);
    ASSERT_TRUE(untilAsked("GuildList"));
    // The field keeps the focus after the Enter key, and the new letters are added to "moon".
    Stage::focus()->typed("rise");
    Stage::focus()->key(Key::Enter);
    ASSERT_TRUE(until([] { return GuildData::searched == "moonrise"; }));
    // A count of 0 ends the holding, and the answers can arrive. The list must then belong to
    // "moonrise", whichever search was answered first.
    spoil("game/guild/GuildList", "held", 0);
    waitForCover();
    EXPECT_EQ(GuildData::searched, text("text_input_name"));
}

TEST_F(Guilds, ChangedPriceOfFoundingIsShown)
{
    useLocalFeatures();
    // The forged answer tells the game a price of 1, while the server still asks for 10,000. This
    // stands for a price that changed after the login.
    const std::string old_price = "<v><key>ValueGuildMake</key><type>int</type><value>1</value></v>";
    spoil("game/auth/DeviceLogin", "answer", 1, "<r><v_list>" + old_price + "</v_list></r>");
    GameServer::renewValues();
    ASSERT_TRUE(until([] { return Value::getInt("ValueGuildMake") == 1; }));
    found("Lanterns");
    EXPECT_THAT(message(), HasSubstr("price has changed"));
    tap("btn_ok");
    // The refusal must also correct the game's value, so that the player sees the real price
    // before trying again.
    EXPECT_TRUE(until([] { return text("text_price") == "10,000"; }));
}

TEST_F(Guilds, JoiningShowsTheMembers)
{
    join("Riverfolk");
    tap("btn_ok");
    EXPECT_THAT(shown(), Contains("guild_lobby"));
    EXPECT_EQ(text("text_guild_name"), "Riverfolk");
    EXPECT_EQ(GameData::player->guild_name, "Riverfolk");
    // `cur_member` includes the player, and so does the list.
    EXPECT_EQ(int(GuildData::member_list.size()), GuildData::guild->cur_member);
    // Entry 1 is the first other member. The tests below rely on this, and on `row_0` being the
    // row of that entry.
    EXPECT_EQ(GuildData::member_list[1]->grade, GuildMember::Master);
    EXPECT_FALSE(canTap("btn_manage")) << "a new member can't manage the guild";
    EXPECT_TRUE(Hands::find("instGuage"));
    GuildData::guild->grade = 10;
    // The grade was written directly into the data, so the display must be told that something has
    // changed.
    Changes::mark();
    EXPECT_FALSE(Hands::find("instGuage")) << "there is no next level";

    tap("btn_close");
    tap("btn_guild");
    EXPECT_TRUE(untilShown("guild_lobby")) << "the town's button must open the guild now";
}

TEST_F(Guilds, LockedGuildNeedsItsPassword)
{
    Popup::open<GuildSendPassPopup>(1); // when closed, the popup must forget this guild's id
    backKey();
    find("Nightmarket");
    tap("row_0.btn_guild_detail_info");
    // The wrong password comes first. The guild's details stay open after it, so the second round
    // can tap `btn_join` again.
    for (const auto& [password, told] : {std::pair{"1234", "password is wrong"}, {"7700", "Welcome"}}) {
        logged();
        tap("btn_join");
        type("guild_send_pass", "text_input_pass", password);
        tap("btn_send");
        waitForCover();
        EXPECT_THAT(message(), HasSubstr(told));
        EXPECT_FALSE(hasLogged(password)) << "the log must not contain the password";
        tap("btn_ok");
        waitForCover();
    }
    EXPECT_EQ(GameData::player->guild_name, "Nightmarket");
}

TEST_F(Guilds, AsksForAPasswordThatWasSetMeanwhile)
{
    asOther("game/guild/doMakeGuild?name=Tigers&passwd=&intro=");
    find("Tigers");
    tap("row_0.btn_guild_detail_info");
    // The password is set while the player already looks at the guild's details, so the game still
    // believes that the guild is open.
    asOther("game/guild/doModGuild?passwd=1234&intro=&notice=");
    tap("btn_join");
    waitForCover();
    EXPECT_THAT(message(), HasSubstr("enter the guild's password"));
    tap("btn_ok");
    // The refusal has taught the game about the password. The same button now asks for it instead
    // of sending the request.
    tap("btn_join");
    EXPECT_TRUE(untilShown("guild_send_pass"));
}

/// The server stores such a notice with one letter more, because the "@" has a special meaning for it.
TEST_F(Guilds, LongestNoticeMayBeginWithAnAt)
{
    constexpr int longest = 120;

    asOther("game/guild/doMakeGuild?name=Tigers&passwd=&intro=");
    // One "@" and 119 letters make 120 characters, which must be accepted. The next request has
    // 121 and must be refused.
    const std::string notice = "@" + std::string(longest - 1, 'o');
    const std::string change = "game/guild/doModGuild?passwd=&intro=&notice=" + notice;
    EXPECT_THAT(asOther(change), Not(HasSubstr("message")));
    EXPECT_THAT(asOther(change + "o"), HasSubstr("notice_over_length"));
}

TEST_F(Guilds, OnScreenKeyboardCoversNoField)
{
    // The keyboard is taken to cover the stage from this height downwards.
    constexpr double keyboard_from = 400;

    InputField::on_screen_keyboard = true;
    tap("btn_make_guild");
    const double rests_at = Popup::getPopup("guild_make")->y;
    for (const char* name : {"text_input_guild_name", "text_input_password", "text_input_guild_desc"}) {
        tap(name);
        const InputField& field = Popup::getPopup("guild_make")->part(name);
        // Compares the lower edge of the field, converted to the stage's coordinates, because the
        // popup itself may have moved up.
        EXPECT_LT(field.toStage({0, field.height()}).y, keyboard_from) << name;
    }
    // Without a focused field, the popup must return to the place where it was before.
    Stage::focus(nullptr);
    EXPECT_EQ(Popup::getPopup("guild_make")->y, rests_at);
    // The setting is static and would outlive this test.
    InputField::on_screen_keyboard = false;
}

TEST_F(Guilds, APasswordCantBeCopied)
{
    // A known text in the clipboard reveals whether one of the keys has replaced it.
    Clipboard::set("nothing");
    tap("btn_make_guild");
    tap("text_input_password");
    Stage::focus()->typed("1234");
    for (const Key key : {Key::SelectAll, Key::Copy, Key::Cut}) Stage::focus()->key(key);
    EXPECT_EQ(Clipboard::text(), "nothing");
    // Cut must not delete the password either, although it copies nothing.
    EXPECT_EQ(text("text_input_password"), "1234");
}

TEST_F(Guilds, FoundingIsPaidOnceAfterALostAnswer)
{
    useLocalFeatures();
    const int before = GameData::player->gold;
    // The server founds the guild and takes the price, but the game doesn't hear of it. The second
    // request must find the guild instead of paying again.
    spoil("game/guild/doMakeGuild", "lost");
    found("Lions");
    // The popup isn't certain to be there at this moment, so the tap depends on it.
    if (shown().back() == "connect") tap("btn_ok");
    EXPECT_TRUE(until([] { return GameData::player->guild_name == "Lions"; }));
    waitForCover();
    // The price is taken once: 10,000 and not 20,000.
    EXPECT_EQ(GameData::player->gold, before - 10000);
    EXPECT_EQ(text("text_guild_name"), "Lions");
    EXPECT_TRUE(canTap("btn_manage"));
}

TEST_F(Guilds, RefusedFoundingCostsNothing)
{
    const int before = GameData::player->gold;
    // The second name differs from an existing one only in its capital, and counts as the same.
    // The third one contains markup.
    const std::pair<const char*, const char*> names[] = {
        {"L", "two characters"}, {"riverfolk", "already has this name"}, {"<b>Lions", "characters"}};
    for (const auto& [name, reason] : names) {
        found(name);
        EXPECT_THAT(message(), HasSubstr(reason)) << name;
        tap("btn_ok");
        tap("btn_close");
    }
    EXPECT_EQ(GameData::player->gold, before);
    set("player.gold=9999");
    // The game isn't refreshed here, so its own copy is changed together with the server's. The
    // amount is one less than the price of 10,000.
    GameData::player->gold = 9999;
    tap("btn_make_guild");
    // No confirmation follows this time: the message about the silver appears at once.
    tap("btn_make");
    EXPECT_THAT(message(), HasSubstr("enough silver"));
    EXPECT_EQ(GameData::player->guild_id, 0);
}

TEST_F(Guilds, GiftsCanBeSentAndCollected)
{
    join("Riverfolk");
    tap("btn_ok");
    const auto member = GuildData::member_list[1];
    // Both values are noted before the gift, since sending one gives an action point and
    // collecting one gives friend points.
    const int ap = GameData::player->ap, friends = FriendData::playerMirrin.friend_point;
    tap("row_0.btn_send");
    waitForCover();
    EXPECT_EQ(GameData::player->ap, ap + 1);
    EXPECT_THAT(Popup::getPopup("volatile_b")->part<TextField>("instE.text_message").text(),
                HasSubstr("+1 action point"));
    // One of the ten gifts has been used.
    EXPECT_EQ(text("text_gift"), "9/10");
    EXPECT_FALSE(canTap("row_0.btn_send")) << "this member has just received a gift";
    EXPECT_FALSE(canTap("row_0.btn_recv"));

    set(recordOf(*member) + "comes=0");
    // The member's own gift is due now, and the game learns of it by this refresh.
    refresh();
    tap("row_0.btn_recv");
    waitForCover();
    EXPECT_EQ(FriendData::playerMirrin.friend_point, friends + 10);
    EXPECT_FALSE(canTap("row_0.btn_recv")) << "a gift can be collected only once";

    set("guild_gift.rests=0"); // ends the wait for the next gift
    refresh();
    EXPECT_TRUE(canTap("row_0.btn_send"));
}

TEST_F(Guilds, SecondGuildBringsNoSecondDailyReward)
{
    // A player who changes the guild on the same day must gain nothing by it, neither a second
    // reward nor new gifts.
    for (const auto& [guild, told] : {std::pair{"Riverfolk", "reward"}, {"Moonrise", "already"}}) {
        join(guild);
        tap("btn_ok");
        GuildLogic::getReward();
        waitForCover();
        EXPECT_THAT(message(), HasSubstr(told)) << guild;
        tap("btn_ok");
        // In the first guild, this lowers the gifts from 10 to 9. In the second one they must
        // still be at 9, so nothing is sent and the check below holds again.
        if (GuildData::guild_player.gift_point > 9) GuildLogic::doSendGift(other()->player_id);
        waitForCover();
        EXPECT_EQ(GuildData::guild_player.gift_point, 9) << guild;
        // Leaves the guild by the buttons, with one tap to confirm and one to close the message.
        // The next round can then join another.
        for (const char* button : {"btn_guild_grade_info", "btn_exit", "btn_ok", "btn_ok"}) tap(button);
    }
}

TEST_F(Guilds, PlayersJoinUnlessTheGuildIsLocked)
{
    found("Lions", "1234");
    set("guild.newcomer=0");
    refresh();
    // The newcomer was due at once, but the password keeps the guild closed, so the player stays
    // alone.
    EXPECT_EQ(GuildData::member_list.size(), 1u);

    tap("btn_manage");
    // The password field is empty here, and saving it would open the guild.
    tap("btn_ok");
    EXPECT_THAT(Popup::getPopup("decide")->part<TextField>("text_message").text(), HasSubstr("open to everybody"))
        << "a popup must ask before a locked guild is opened";
    // Cancelling closes only the question. The form stays open, so the notice can still be typed
    // into it.
    tap("btn_cancel");
    type("guild_manage", "text_input_guild_notice", "<b>Gifts</b> | every day");
    tap("btn_ok");
    // The first tap saves the form, and this one agrees to open the guild.
    tap("btn_ok");
    waitForCover();
    set("guild.newcomer=0");
    refresh();
    EXPECT_EQ(GuildData::member_list.size(), 2u);
    // The text must not be taken for markup. The space before the "|" comes back as a no-break
    // space, which looks the same.
    EXPECT_EQ(GuildData::guild->notice, "<b>Gifts</b>\u00a0| every day") << "the text must be shown as it was typed";

    // A guild with another member can't be dissolved, so the newcomer is expelled before the
    // buttons below try it again.
    GuildLogic::doBreak();
    waitForCover();
    EXPECT_THAT(message(), HasSubstr("can't be dissolved"));
    tap("btn_ok");
    waitForCover();
    GuildLogic::doExile(other()->player_id);
    waitForCover();
    for (const char* button : {"btn_ok", "btn_guild_grade_info", "btn_break", "btn_ok"}) tap(button);
    waitForCover();
    EXPECT_EQ(GameData::player->guild_id, 0);
    EXPECT_THAT(shown(), Contains("guild"));
}

/// The grades of the player and the other member decide who can be promoted, demoted, expelled or made master.
TEST_F(Guilds, GradesDecideWhatMembersCanDo)
{
    join("Riverfolk");
    tap("btn_ok");
    // Grade 3 is the master, 2 a vice master and 1 a simple member. A vice master can promote and
    // expel members, but can do nothing to another vice master or to the master.
    struct {
        int own, other;
        const char* may;
    } const cases[] = {
        {3, 1, "up ex auth "}, {3, 2, "down ex auth "}, {2, 1, "up ex "}, {2, 2, ""}, {2, 3, ""}, {1, 1, ""}};
    for (const auto& [own, grade, may] : cases) {
        set(recordOf(GuildData::guild_player) + "grade=" + std::to_string(own));
        refresh();
        EXPECT_EQ(canTap("btn_manage"), own >= GuildMember::Vice) << own;
        // The guild must have another member of each grade in the table, since the popup gets what
        // `other()` finds.
        Popup::open<GuildMemberInfo>(other(grade));
        std::string can;
        // The names are collected in this order, each with a space behind it, and the texts in the
        // table must be written in the same way.
        for (const std::string action : {"up", "down", "ex", "auth"})
            if (canTap("btn_" + action)) can += action + " ";
        EXPECT_EQ(can, may) << own << " with " << grade;
        tap("btn_close");
    }
    // The last row has left the player at grade 1. The direct call passes by the hidden buttons
    // and tests the server's own rule.
    GuildLogic::doExile(other()->player_id);
    waitForCover();
    EXPECT_THAT(shown(), Contains("simple")) << "the server must refuse it, too";
    tap("btn_ok");
    waitForCover(); // the client reloads the guild; meanwhile, it wouldn't ask the same question again

    // Two requests that need a higher grade. Each must lead the game to the player's real grade
    // when it is refused.
    const std::function<void()> actions[] = {[] { GuildLogic::modifyGuild("", "", ""); },
                                             [] { GuildLogic::inviteUser("MerryFox", {}); }};
    for (const auto& act : actions) {
        set(recordOf(GuildData::guild_player) + "grade=3");
        refresh();
        ASSERT_TRUE(canTap("btn_manage"));
        set(recordOf(GuildData::guild_player) + "grade=1"); // by the master, on another device
        // The game still believes that the player is the master, so it sends the request, and the
        // server refuses it.
        act();
        waitForCover();
        tap("btn_ok");
        waitForCover();
        // The button is gone without a `refresh()` by the test, so the game has reloaded the guild
        // after the refusal.
        EXPECT_FALSE(canTap("btn_manage"));
    }
}

TEST_F(Guilds, ViceMasterCanReplaceAnAbsentMaster)
{
    join("Riverfolk");
    tap("btn_ok");
    const auto master = other(GuildMember::Master);
    set(recordOf(GuildData::guild_player) + "grade=2");
    // An absence of 2 days isn't enough, but 4 days are.
    for (const auto& [days, may] : {std::pair{2, false}, {4, true}}) {
        set(recordOf(*master) + "last_login_at=" + std::to_string(std::llround(secondsNow()) - days * 24 * 3600));
        refresh();
        Popup::open<GuildMemberInfo>(master);
        EXPECT_EQ(canTap("btn_auth_m"), may) << days;
        // In the second round the popup stays open, because its button is tapped after the loop.
        if (!may) tap("btn_close");
    }
    tap("btn_auth_m");
    tap("btn_ok");
    waitForCover();
    EXPECT_EQ(GuildData::guild_player.grade, GuildMember::Master);
    // `master` was found before the guild was loaded again. It shows the new grade because loading
    // updates the existing member objects.
    EXPECT_EQ(master->grade, GuildMember::Member);
    EXPECT_EQ(GuildData::guild->master_name, GameData::player->name);
}

/// The guild's master deletes the account, and then begins a new game. Each new game must get an unused player id.
/// Otherwise, the new player would be in another player's guild.
TEST_F(Guilds, GuildSurvivesTheDeletionOfItsMaster)
{
    asOther("game/guild/doMakeGuild?name=Tigers&passwd=&intro=");
    join("Tigers");
    tap("btn_ok");
    // "Ardent2" is the second player, in whose name `asOther()` sends its requests.
    EXPECT_EQ(GuildData::guild->master_name, "Ardent2");
    asOther("game/auth/GameLeave");
    refresh();
    // The guild passes to the player who is left, and isn't deleted together with its founder.
    EXPECT_EQ(GuildData::guild->master_name, GameData::player->name);
    EXPECT_EQ(GuildData::guild_player.grade, GuildMember::Master);

    // The same device begins a new game after the deletion. The new player must be free to join a
    // guild, and the further newcomers must not be in one.
    asOther("login/Login");
    EXPECT_THAT(asOther("game/guild/doJoin?guild_id=1"), HasSubstr("Riverfolk"));
    for (const char* newcomer : {"a third", "a fourth"})
        EXPECT_THAT(asOther("game/guild/GuildMain", newcomer), HasSubstr("no_longer_member")) << newcomer;
}

TEST_F(Guilds, FormerMembersDisappearFromTheList)
{
    join("Riverfolk");
    tap("btn_ok");
    const std::size_t before = GuildData::member_list.size();
    const auto gone = other();
    set(recordOf(*gone) + "player_id=1");
    // The game still lists the member, so it sends the gift. The refusal makes it load the list
    // again.
    GuildLogic::doSendGift(gone->player_id);
    waitForCover();
    EXPECT_THAT(message(), HasSubstr("has left the guild"));
    tap("btn_ok");
    waitForCover();
    // The record was given to another player id and not removed, so the number of members is
    // unchanged. Only the old member must be gone from the list.
    EXPECT_EQ(GuildData::member_list.size(), before);
    EXPECT_THAT(GuildData::member_list, Not(Contains(gone)));

    set(recordOf(GuildData::guild_player) + "player_id=1");
    // Here a plain refresh reveals that the player is no longer in the guild. Further below, a
    // refused gift reveals the same.
    refresh();
    tap("btn_ok");
    EXPECT_TRUE(untilShown("guild")) << "the player has left the guild on another device";

    join("Riverfolk");
    tap("btn_ok");
    set(recordOf(GuildData::guild_player) + "player_id=1");
    GuildLogic::doSendGift(other()->player_id);
    waitForCover();
    tap("btn_ok");
    EXPECT_TRUE(untilShown("guild"));
    EXPECT_THAT(shown(), Not(Contains("simple"))) << "the message must appear only once";
}

TEST_F(Guilds, InvitedPlayersAnswerByMail)
{
    found("Lions");
    tap("btn_invite");
    // Nobody has this name. The form stays open after the refusal, and the next name is typed into
    // it.
    type("guild_invite", "text_input_nickname", "Nobody At All");
    tap("btn_invite");
    waitForCover();
    EXPECT_THAT(message(), HasSubstr("no player of that name"));
    tap("btn_ok");

    // The space at the end must not prevent the server from finding the player.
    type("guild_invite", "text_input_nickname", "MerryFox ");
    tap("btn_invite");
    waitForCover();
    const int before = GameData::player->unread;
    set("guild_guest.5000.answers=0");
    refresh();
    EXPECT_EQ(GameData::player->unread, before + 1) << "the answer must come by mail";
}

TEST_F(Guilds, TwoPlayersCanShareAGuild)
{
    // The name is typed with a space in front, but the letter below must contain it without one.
    found(" Lions", "1234");
    const std::string guild = std::to_string(GuildData::guild->id), own = std::to_string(GameData::player->id);
    EXPECT_THAT(asOther("game/guild/doMakeGuild?name=Tigers&passwd=&intro="), Not(HasSubstr("<id>" + guild + "</id>")))
        << "guilds with the same id would share their chat";
    const int unread = GameData::player->unread;
    GuildLogic::inviteUser("Ardent2", [] {});
    waitForCover();
    EXPECT_THAT(asOther("game/mail/MailList?last_mail=0"), Not(HasSubstr("invites you"))) << "Ardent2 has a guild";
    EXPECT_EQ(GameData::player->unread, unread + 1) << "Ardent must be told";
    // Ardent2 dissolves the other guild and can be invited from now on.
    EXPECT_THAT(asOther("game/guild/doBreak"), Not(HasSubstr("message")));

    tap("btn_invite");
    type("guild_invite", "text_input_nickname", "Ardent2");
    tap("btn_invite");
    waitForCover();
    // The letter contains the password, because the guild is locked and the invited player needs
    // it to join.
    EXPECT_THAT(asOther("game/mail/MailList?last_mail=0"),
                AllOf(HasSubstr("Ardent invites you to the guild Lions"), HasSubstr("1234")));
    // The same letter is read in another language, so its text is made for the reader and not
    // fixed when it is sent.
    EXPECT_THAT(asOther("game/mail/MailList?last_mail=0&locale=de"),
                HasSubstr("Ardent lädt dich in die Gilde Lions ein"));
    EXPECT_THAT(asOther("game/guild/GuildList?search_name=lions"), HasSubstr("<id>" + guild + "</id>"));
    const std::string join = "game/guild/doJoin?guild_id=" + guild;
    EXPECT_THAT(asOther(join + "&passwd=4321"), HasSubstr("invalid_passwd_join_guild"));
    EXPECT_THAT(asOther(join + "&passwd=1234"), HasSubstr("<player_name>Ardent</player_name>"));
    // The second player has joined by a request of their own. The open page has to find this out
    // by asking again, without a tap.
    seconds(15);
    ASSERT_TRUE(until([] { return GuildData::member_list.size() == 2; })) << "the open page must show who has joined";
    const auto mate = GuildData::member_list[1];
    EXPECT_EQ(mate->player_name, "Ardent2");
    tap("btn_close");
    waitForCover();
    // Drops what the page has asked while it was open, so that only requests after its closing are
    // counted.
    newRequests();
    seconds(15);
    waitForCover();
    EXPECT_THAT(newRequests(), Not(HasSubstr("GuildMain"))) << "the closed page needs no news";

    GuildLogic::doSendGift(mate->player_id);
    waitForCover();
    EXPECT_THAT(asOther("game/guild/doGetRecv?target=" + own), Not(HasSubstr("message")));
    // The first request has collected the gift, and the second one must be refused.
    EXPECT_THAT(asOther("game/guild/doGetRecv?target=" + own), HasSubstr("already_gift"));
    asOther("game/guild/doSendGift?target=" + own);
    refresh();
    // The gift from the other side must be waiting for the player after the refresh.
    EXPECT_EQ(mate->recv_state, 1);

    // The two changes cancel each other out: the member rises from grade 1 to 2 and falls back to
    // 1.
    for (const auto& [change, grade] : {std::pair{&GuildLogic::doUpgrade, 2}, {&GuildLogic::doDowngrade, 1}}) {
        change(mate->player_id);
        waitForCover();
        EXPECT_EQ(mate->grade, grade);
    }
    GuildLogic::doExile(mate->player_id);
    waitForCover();
    GuildLogic::inviteUser("Ardent2", [] {});
    waitForCover();
    EXPECT_THAT(asOther("game/guild/GuildMain"), HasSubstr("no_longer_member"));
    const std::string letters = asOther("game/mail/MailList?last_mail=0"); // the newest letter is the last one
    EXPECT_THAT(letters, HasSubstr("expelled you"));
    EXPECT_GT(letters.rfind("invites you"), letters.rfind("expelled you"))
        << "the new invitation must be the later one";
}

TEST_F(Guilds, DailyRewardCanBeCollectedOnce)
{
    join("Riverfolk");
    tap("btn_ok");
    // The reward grows with the guild: at grade 3, it would be 200 * 3 = 600 silver.
    const int silver = GameData::player->gold, reward = 200 * GuildData::guild->grade;
    GuildLogic::getReward();
    waitForCover();
    EXPECT_EQ(GameData::player->gold, silver + reward);
    tap("btn_ok");
    GuildLogic::getReward();
    waitForCover();
    // The second request must change nothing, so the silver stays at the amount after the first
    // one.
    EXPECT_EQ(GameData::player->gold, silver + reward);
    tap("btn_ok");
    // The player has collected the first day's reward, but not the second day's: it arrives by mail.
    for (const int letters : {0, 1}) {
        // Setting the remaining time to 0 begins a new day. The first change of day brings no
        // letter, and the second brings one.
        const int before = GameData::player->unread;
        set("player.daily_remain=0");
        refresh();
        EXPECT_EQ(GameData::player->unread, before + letters);
    }
}

/// Simulated players answer invitations by mail. The answer must be true when it arrives.
TEST(GuildInvitations, AreAnsweredTruthfully)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    // This world is shared by all tests in the program, so it begins empty here.
    World::common() = World("common");
    World world("returning");
    std::vector<const Rival*> free, members;
    for (const Rival& rival : Rivals::all()) {
        if (rival.guild_name.empty() && rival.id % 4 > 0) free.push_back(&rival); // those who accept invitations
        if (rival.guild_name == "Riverfolk") members.push_back(&rival);
    }
    // Invites the player, lets `meanwhile` change the situation, and then makes the answer due.
    // Returns the text of the letter, or an empty text if none has arrived.
    const auto answerOf = [&world](const Rival& rival, const std::function<void()>& meanwhile = {}) -> std::string {
        const std::size_t before = world.all("mail").size();
        ::Guilds::invite(world, rival);
        if (meanwhile) meanwhile();
        world.the("guild_guest")["answers"] = 0;
        ::Guilds::update(world);
        const Records letters = world.all("mail");
        return letters.size() == before ? "" : letters.back()["detail"].text();
    };
    ::Guilds::join(world, 1);
    ::Guilds::expel(world, ::Guilds::member(world, members[0]->id));
    ::Guilds::leave(world);
    ::Guilds::found(world, "Owls", "", "locked");
    // Both were in Riverfolk. The first one has been expelled and is free to refuse, while the
    // second is still a member there.
    EXPECT_THAT(answerOf(*members[0]), HasSubstr("would rather stay alone"));
    EXPECT_THAT(answerOf(*members[1]), HasSubstr("is in another guild"));
    EXPECT_THAT(answerOf(*free[0]), HasSubstr("is in your guild now"));
    const auto enter = [&](std::size_t number) { ::Guilds::enter(world, ::Guilds::own(world), *free[number]); };
    // The player enters between the invitation and the answer, so a letter about joining would be
    // wrong.
    EXPECT_EQ(answerOf(*free[1], [&] { enter(1); }), "") << "has joined without the invitation";
    const auto fillGuild = [&] {
        // Begins at 3, because the first three free players have their own roles in this test. The
        // guild is read again in each round, since every entry changes the number of members.
        for (std::size_t i = 3; ::Guilds::own(world)["cur_member"] < ::Guilds::own(world)["max_member"]; ++i) {
            enter(i);
            ::Guilds::settle(world);
        }
    };
    EXPECT_EQ(answerOf(*free[2], fillGuild), "") << "the guild is full";
    ::Guilds::expel(world, ::Guilds::member(world, free[1]->id));
    ::Guilds::settle(world);
    ::Guilds::update(world);
    // The invitation has waited while the guild was full. One place became free, and the update
    // lets the player in.
    EXPECT_TRUE(::Guilds::member(world, free[2]->id)) << "there is room now";
}

/// The daily rewards of all days that the player was away arrive in one letter, and today's reward can be collected.
TEST(GuildRewards, MissedDaysComeByMail)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    const double morning = Calendar::at(9), day = 24 * 3600;
    // Covers one day and six days, each with and without the first reward taken.
    for (const auto& [is_taken, days] : {std::pair{true, 1}, {false, 1}, {true, 6}, {false, 6}}) {
        SCOPED_TRACE(std::to_string(days) + (is_taken ? " days, the first reward taken" : " days"));
        World::common() = World("common");
        World world("returning");
        setClock(morning);
        Actions::answer(world, "guild/doJoin", {{"guild_id", "1"}});
        if (is_taken) Actions::answer(world, "guild/getReward", {});
        // `is_taken` counts as 0 or 1. After six days with the first reward taken, 6 - 1 = 5
        // rewards are missed. After one such day none is, and no letter is expected.
        const int missed = days - is_taken, silver = 200 * ::Guilds::own(world)["grade"]; // the guild may rise later
        setClock(morning + days * day);
        // An ordinary request after the absence is enough to bring the letter.
        Actions::answer(world, "player/PlayerInfo", {});
        const Record letter = world.find("mail", "title", "Daily guild reward |");
        EXPECT_EQ(letter["reward"].text(), missed > 0 ? "g0*" + std::to_string(missed * silver) + " " : "");
        EXPECT_THAT(Actions::answer(world, "guild/getReward", {}), HasSubstr("<rewarded>"));
    }
    // The clock isn't part of the world, so later tests would go on with this time.
    setClock(0);
}

/// Before players leave, the guild promises them that their contribution stays.
TEST(SimulatedGuilds, KeepWhatPlayersHaveContributed)
{
    constexpr int much = 5000;

    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World::common() = World("common");
    World world("returning");
    Actions::answer(world, "guild/doJoin", {{"guild_id", "1"}});
    ::Guilds::contribute(world, much);
    const int before = ::Guilds::own(world)["contribution"];
    // The guild had contributions of its own before, so the sum is more than the player's part.
    EXPECT_GT(before, much);
    Actions::answer(world, "guild/doExit", {});
    // The player has no guild now, so the sum has to be read from the public list.
    EXPECT_FALSE(bool(::Guilds::own(world)));
    EXPECT_THAT(Actions::answer(world, "guild/GuildList", {{"search_name", "Riverfolk"}}),
                HasSubstr("<contribution>" + std::to_string(before)));
    Actions::answer(world, "guild/doJoin", {{"guild_id", "1"}});
    // It may be more than before, because other members can contribute, too, but it must not be
    // less.
    EXPECT_GE(::Guilds::own(world)["contribution"], before);
}

/// Simulated members answer in the guild's chat. Only players of the same guild receive these answers.
TEST(GuildChat, OtherMembersAnswer)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    // The second field sets the two speakers apart, so that they belong to different guilds.
    const Chat::Speaker ann{"Ann", "4", "0", "0", "0"}, other{"Cy", "5", "0", "0", "0"};
    constexpr int guild_room = 1, minute = 60;
    Chat chat;
    // Twenty greetings, one in each minute from 1 to 20. The chat is then read at minute 21, when
    // answers have had time to come.
    for (int i = 1; i <= 20; ++i) chat.say(ann, guild_room, "Hello!", i * minute, {"Bo"});
    EXPECT_THAT(chat.answer(ann, 0, "en", 21 * minute), HasSubstr("<name>Bo</name>"));
    EXPECT_THAT(chat.answer(ann, 0, "ko", 21 * minute), HasSubstr("Ann 님"))
        << "the answer must be in the reader's language";
    // The same question from the other guild must not bring Bo's answer.
    EXPECT_THAT(chat.answer(other, 0, "en", 21 * minute), Not(HasSubstr("<name>Bo</name>")));
}

} // namespace
