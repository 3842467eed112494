// Tests of the town's menus.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/RaidData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/top/FramePage.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"
#include "lib/Xml.h"

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::Not;

// Drives the town page with simulated taps and forged server answers, and checks what is visible,
// tappable or requested afterwards. The fixture has already logged in when a test begins, so a
// test that needs another beginning changes the stored records or spoils an answer first, and then
// calls `start()` and `login()` again. `player()` and `receive()` feed XML to the game as if the
// server had sent it, and `frame()` reaches the parts of the page itself. Many checks wait a
// second before they look, because the menus need time to move.
class Town : public OnlineTest {
protected:
    Town() { login(); }

    // Adds the tutorial field to each change, so that a test names only what matters to it, such
    // as `<level>9</level>`.
    static void player(const std::string& fields) { receive("<player><tutorial>1</tutorial>" + fields + "</player>"); }

    // The pointer is dereferenced without a check, so the town's page must exist when a test calls
    // this.
    static FramePage& frame() { return *Page::get<FramePage>(); }
};

TEST_F(Town, ButtonsOpenTheirScreens)
{
    // The key of a screen can differ from the name of its button: `btn_mission` opens "quest", and
    // `btn_silver` opens "tax".
    struct {
        const char *button, *screen;
    } const ways[] = {
        {"btn_hero", "hero"},        {"btn_train", "train"},   {"btn_equip", "equip"},           {"btn_guild", "guild"},
        {"btn_gacha", "gacha"},      {"btn_shop", "shop"},     {"btn_inventory", "inventory"},   {"btn_pub", "pub"},
        {"btn_attack", "attack"},    {"btn_battle", "battle"}, {"btn_mission", "quest"},         {"insWorld", "world"},
        {"btn_rank", "battle_rank"}, {"btn_post_be", "post"},  {"btn_dictionary", "dictionary"}, {"btn_silver", "tax"},
    };
    for (const auto& [button, screen] : ways) {
        tap(button);
        EXPECT_TRUE(untilShown(screen)) << button;
        waitForCover();
        backKey();
        // Some buttons may open a page and others a popup. Clearing both levels and loading the
        // town again gives each row the same start, so that a leftover screen can't cover the next
        // button.
        GameView::removePageLevel(2);
        GameView::removePageLevel(5);
        GameView::loadPage("frame");
    }
}

/// Some news is requested only once after the login, and some whenever the town opens.
TEST_F(Town, LoadsNewsAtEachReturn)
{
    using Paths = std::vector<std::string>;
    // Both lists must be requested after the login, but only `each_time` again when the town is
    // loaded a second time.
    const Paths once = {"pvp/ranking/BattleLogList", "quest/QuestList"},
                each_time = {"raid/RaidInfo", "hero/pub/PubEventOnly", "item/GachaInfo"};
    std::string asked;
    // The requests arrive bit by bit while `until()` polls, so each call appends the new ones. A
    // path that was seen in an earlier poll still counts in a later one.
    const auto hasAsked = [&](const Paths& paths) {
        asked += newRequests();
        return std::all_of(paths.begin(), paths.end(),
                           [&](const std::string& path) { return asked.find(path) != std::string::npos; });
    };
    // The second list isn't looked at until the first is complete. Nothing is lost by that,
    // because `asked` keeps the whole text.
    EXPECT_TRUE(until([&] { return hasAsked(once) && hasAsked(each_time); })) << asked;

    // Without this, the requests of the login would satisfy the next wait at once, and the check
    // for `once` would fail.
    asked.clear();
    GameView::loadPage("frame");
    EXPECT_TRUE(until([&] { return hasAsked(each_time); })) << asked;
    // This comes after the wait, when the town has demonstrably sent its requests. Checked
    // earlier, it would pass without proving anything.
    for (const std::string& path : once) EXPECT_THAT(asked, Not(HasSubstr(path)));
}

/// The player can begin at once, even if the line dies right after the login.
TEST_F(Town, WaitsForNothingThatItAsksByItself)
{
    for (const char* question : {"game/pvp/ranking/BattleLogList", "game/quest/QuestList"}) {
        // The fixture's login is already over, so the game starts anew for each question. The
        // answer must be spoiled before the login that leads to the request.
        start();
        spoil(question, "lost");
        login();
        seconds(1);
        EXPECT_TRUE(canTap("btn_attack")) << question;
    }
}

TEST_F(Town, BelowLevelTenTheArenaIsClosed)
{
    // These are the levels on both sides of the limit: at 9 the button is closed, at 10 it is
    // open.
    for (const auto& [level, open] : {std::pair{9, false}, {10, true}}) {
        player("<level>" + std::to_string(level) + "</level>");
        EXPECT_EQ(canTap("btn_battle"), open) << level;
    }
}

/// In a new section of the campaign, the player has no towers yet. A message explains once that the old towers still
/// stand in the old section.
TEST_F(Town, ExplainsOnceWhereTheFirstTowersAre)
{
    set("section.2.section_id=5"); // removes the player's towers from section 2
    // The first pass expects the message and closes it. The second one starts the game again and
    // expects no message, which shows that the game remembers it beyond a restart.
    for (const bool is_new : {true, false}) {
        start();
        login();
        seconds(1);
        // This must be an assertion that ends the test, because the next lines read and close the
        // dialog.
        ASSERT_EQ(shown().back() == "levelup_dialog", is_new);
        if (!is_new) break;
        EXPECT_EQ(text("text_single"), L::g("UI_FRAME_TEXT_NEW_TOWN"));
        backKey();
    }
}

TEST_F(Town, ClearedTowersNeedNoExplanation)
{
    // A tap on the land hides the menus, and only then can `btn_tower_clear` be tapped.
    tap(Point{640, 300});
    seconds(1);
    tap("btn_tower_clear");
    tap("btn_ok");
    // Section 2 has no towers now, just as in the test above, but this time the player has removed
    // them.
    ASSERT_TRUE(until([] { return AttackData::getSection(2)->GetValidTowerCount() == 0; }));
    seconds(1); // until the menus are back
    // Opening and closing a screen brings the player back to the town, where a wrong explanation
    // would appear.
    tap("btn_hero");
    tap("btn_close");
    seconds(1);
    EXPECT_NE(shown().back(), "levelup_dialog");
}

TEST_F(Town, TowersAreCopiedToTheThirdPlace)
{
    // Taken before the restart, because the new login loads the sections again.
    const auto before = AttackData::getSection(2)->heroes();
    set("player.last_section=3");
    start();
    login();
    // The section is there only after the data has arrived. The assertion also protects the lines
    // below from a null pointer.
    ASSERT_TRUE(until([] { return AttackData::getSection(3) != nullptr; }));
    EXPECT_EQ(AttackData::getSection(3)->heroes(), before);
    EXPECT_EQ(AttackData::getSection(3)->types, AttackData::getSection(2)->types);
}

TEST_F(Town, TapOnTheLandHidesTheMenus)
{
    // The same tap works as a switch: the first one hides the menus and offers the button for the
    // towers, the second one reverses both.
    tap(Point{640, 300});
    seconds(1);
    EXPECT_FALSE(frame().IsShowFrameMenu());
    EXPECT_FALSE(canTap("btn_hero"));
    EXPECT_TRUE(canTap("btn_tower_clear"));

    tap(Point{640, 300});
    seconds(1);
    EXPECT_TRUE(frame().IsShowFrameMenu());
    EXPECT_TRUE(canTap("btn_hero"));
    EXPECT_FALSE(canTap("btn_tower_clear"));
}

TEST_F(Town, TapsOnTheMenusDontReachTheLand)
{
    // The raid and the notice make more parts of the page visible, so that the search below covers
    // them, too.
    receive("<raid><id>1</id><event><type>boss</type><hp>5</hp></event></raid>", {.replaces = {"raid"}});
    receive("<alarm><base><available>1</available><notice>Welcome</notice></base></alarm>");
    for (const int level : {9, 15}) { // the arena is closed at level 9, and open at level 15
        player("<level>" + std::to_string(level) + "</level>");
        // A stack replaces recursion: containers are pushed and opened later, and any other part
        // is tested at its middle.
        std::vector<const Container*> groups{&frame()};
        while (!groups.empty()) {
            const Container& group = *groups.back();
            groups.pop_back();
            for (const auto& part : group.children()) {
                // Skipping a hidden container skips its children, too, since they are never
                // pushed. The layer of the towers is the land itself, so taps may reach it there.
                if (!part->visible || part.get() == &frame().instTowerLayer) continue;
                if (const auto* inner = dynamic_cast<const Container*>(part.get())) {
                    groups.push_back(inner);
                    continue;
                }
                const Point middle = Hands::middleOf(*part);
                const DisplayObject* taker = Stage::root().at(middle);
                // It is no failure if nothing takes the tap. The test fails only if the tap goes
                // through the menu to something in the layer of the towers.
                EXPECT_FALSE(taker && frame().instTowerLayer.contains(*taker))
                    << level << " " << Hands::nameOf(part.get()) << " " << middle.x << " " << middle.y;
            }
        }
        tap(Point{111, 690}); // a tap between two buttons must not hide the menu
        seconds(1);
        EXPECT_TRUE(frame().IsShowFrameMenu()) << level;
    }
    // The opposite case: where no menu is in the way, the tower must still get the tap.
    const DisplayObject* tower = Stage::root().at({493, 130});
    EXPECT_TRUE(tower && frame().instTowerLayer.contains(*tower)) << "a message above the tower must not take the tap";
    tapUnchecked("instNoticeBossRaid");
    EXPECT_TRUE(untilShown("battle"));
}

TEST_F(Town, ATapBesideTheLevelClosesItsTooltip)
{
    // The tooltip counts from the beginning of the level: 150 - 100 = 50 points of 300 - 100 =
    // 200.
    player("<exp>150</exp><prev_exp>100</prev_exp><next_exp>300</next_exp>");
    tap("instCollisionLv");
    EXPECT_EQ(text("instTooltipLv.instTxt"), "50/200");
    tap(Point{640, 300});
    EXPECT_FALSE(canTap("instTooltipLv"));
    seconds(1);
    EXPECT_TRUE(frame().IsShowFrameMenu()) << "the tap must not hide the menus, too";
}

/// The badge shows the raid's state and the remaining time in turn.
TEST_F(Town, BadgeShowsTheRaid)
{
    // The remaining seconds decide between text and time: 125 gives the text, and 123 gives the
    // time, 2 minutes and 3 seconds. A negative rest is shown as zero.
    struct {
        const char *event, *remain, *text;
    } const rows[] = {{"none", "125", "Boss coming!"},
                      {"none", "123", "00:02:03"},
                      {"boss", "125", "Boss raid!"},
                      {"boss", "-4", "00:00:00"}};
    for (const auto& [event, remain, told] : rows) {
        receive("<raid><id>1</id><event><type>" + std::string(event) +
                    "</type><hp>5</hp></event><next><type>boss</type><remain>" + remain + "</remain></next></raid>",
                {.replaces = {"raid"}});
        EXPECT_EQ(text("instNoticeBossRaid.text_remain"), told) << event << remain;
    }
}

TEST_F(Town, BadgesAreOnlyForPlayersWhoCanFight)
{
    receive("<raid><id>1</id><event><type>boss</type><hp>5</hp></event></raid>", {.replaces = {"raid"}});
    receive("<event_defense_list><event_defense><id>1</id><type>1</type><event_remain>90</event_remain>"
            "</event_defense></event_defense_list>");
    // The higher level comes first, so the second round also shows that visible badges disappear
    // again.
    for (const int level : {15, 14}) {
        player("<level>" + std::to_string(level) + "</level>");
        seconds(0.1);
        for (const char* badge : {"instInf.instNoticeBossRaid", "insEffect"})
            EXPECT_EQ(frame().part<DisplayObject>(badge).visible, level == 15) << badge << level;
    }
}

/// When an answer reports a new event or a bought pack, the town shows it immediately.
TEST_F(Town, ShowsNewsAtOnce)
{
    // The order of the rows matters. A row with an empty answer follows the one that made the same
    // part visible, and checks that it vanishes.
    struct {
        void (*ask)();
        const char *path, *answer, *part;
        bool is_seen;
    } const news[] = {
        {PlayerLogic::reqPlayerInfo, "player/PlayerInfo",
         "<double_event_model><exp>2</exp><remain>600</remain></double_event_model>", "instBufClip.instBuf1", true},
        {PlayerLogic::reqPlayerInfo, "player/PlayerInfo",
         "<premium_list><premium><key>premium1</key><left>7</left></premium></premium_list>", "instPremium", true},
        {ItemLogic::reqGachaPageOnly, "item/GachaInfo", "<player_gacha><id>1</id></player_gacha>",
         "instInf.instEventGacha", true},
        {ItemLogic::reqGachaPageOnly, "item/GachaInfo", "", "instInf.instEventGacha", false},
        {ItemLogic::reqGachaPageOnly, "item/GachaInfo",
         "<banner_event_model><event><type>hero</type></event></banner_event_model>", "effect_dictionary", true},
        {ItemLogic::reqGachaPageOnly, "item/GachaInfo", "", "effect_dictionary", false},
    };
    for (const auto& [ask, path, answer, part, is_seen] : news) {
        const int forged = 2; // one answer for `ask()`, and one for the town, which may send the same request
        spoil(std::string("game/") + path, "answer", forged, "<response>" + std::string(answer) + "</response>");
        ask();
        const auto& shown = frame().part<DisplayObject>(part);
        // Some compilers can't capture a structured binding in a lambda, so `is_seen` is copied
        // into a variable of the same name.
        EXPECT_TRUE(until([&, is_seen = is_seen] { return shown.visible == is_seen; })) << answer << part;
    }
}

/// The back key returns to the town without a request whose answer would update it.
TEST_F(Town, MarksForNewThingsGoOnceThePlayerHasSeenThem)
{
    // The references are used again after other screens were open, so the town's page must keep
    // these parts meanwhile.
    const auto &heroes = frame().part<DisplayObject>("instInf.effect_hero"),
               &things = frame().part<DisplayObject>("instInf.effect_inven");
    receive("<rewarded><hero_list><hero><hero_id>111</hero_id></hero></hero_list>"
            "<item_list><item><item_id>1</item_id><count>9</count></item></item_list></rewarded>");
    seconds(1);
    EXPECT_TRUE(heroes.visible && things.visible);
    tap("btn_hero");
    backKey();
    seconds(1);
    // Each mark goes by itself: a look at the heroes must not remove the mark of the items.
    EXPECT_TRUE(!heroes.visible && things.visible);
    tap("btn_inventory");
    tap("btn_tab_0");
    backKey();
    seconds(1);
    EXPECT_FALSE(things.visible);
}

TEST_F(Town, BuffsCountDown)
{
    receive("<guild><id>1</id><buf_type>1</buf_type><buf_remain>90</buf_remain></guild>");
    EXPECT_EQ(text("instBuf1.text_time"), "00:01:30");
    // Two seconds less than the 90 at the start. The exact text must be met, so the polling has to
    // be faster than the countdown.
    EXPECT_TRUE(until([] { return text("instBuf1.text_time") == "00:01:28"; }));
}

TEST_F(Town, TheWelcomeGiftSaysWhatItIsAndWhenItIsReady)
{
    struct Case {
        const char *remain, *told;
        bool can_be_taken;
    };
    // The button can be tapped only at zero. The description must be there in both states.
    for (const auto& [remain, told, can_be_taken] : {Case{"90", "00:01:30", false}, {"0", "Ready!", true}}) {
        player("<event_chk>1</event_chk><event_remain>" + std::string(remain) + "</event_remain>");
        EXPECT_EQ(text("insEventFirst.text_desc"), "A welcome gift") << remain;
        EXPECT_EQ(text("insEventFirst.text_remain"), told);
        EXPECT_EQ(canTap("insEventFirst.btn_reward"), can_be_taken) << remain;
    }
}

/// Some servers keep an event in their list when it is over, others drop it or send the next event.
TEST_F(Town, EndOfAnEventLeadsToTheCampaign)
{
    // The new list takes the place of the old one, so an event that isn't in it is gone from the
    // data.
    const auto list = [](const std::string& events) {
        receive("<event_defense_list>" + events + "</event_defense_list>", {.replaces = {"event_defense_list"}});
    };
    const auto event = [](const std::string& section, const std::string& remain) {
        return "<event_defense><id>" + section + "</id><type>1</type><section_id>" + section +
               "</section_id><event_remain>" + remain + "</event_remain></event_defense>";
    };
    // The three ways in which event 901 can end: it stays with no time left, the list is empty, or
    // event 902 follows.
    for (const std::string& later : {event("901", "0"), std::string(), event("902", "90")}) {
        SCOPED_TRACE(later);
        list(event("901", "90"));
        // Selects the event's section directly. Loading the town must not change this while the
        // event is running.
        AttackData::mSelectSectionId = 901;
        GameView::loadPage("frame");
        EXPECT_EQ(AttackData::mSelectSectionId, 901);
        list(later);
        // The same list arrives twice before the town is loaded. The repetition must not hide that
        // the selected event has ended.
        list(later);
        GameView::loadPage("frame");
        EXPECT_EQ(AttackData::mSelectSectionId, GameData::player->last_section);
        EXPECT_THAT(shown(), Contains("simple"));
        // A message left open would satisfy the check in the next round without a new one.
        GameView::unloadPopupByKey("simple");
        list(later);
        // Only in the first round is 901 still in the list, with no time left.
        EXPECT_EQ(AttackData::eventIn(901) != nullptr, later.find("901") != std::string::npos);
    }
}

} // namespace
