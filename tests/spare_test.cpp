// Screens and functions that nothing in the game opens at present. They must work anyway.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/Config.h"
#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Gcq.h"
#include "game/data/bean/Guild.h"
#include "game/data/bean/Player.h"
#include "game/data/model/EventModels.h"
#include "game/display/GameView.h"
#include "game/display/PageFrame/CTownSection.h"
#include "game/display/PageFrame/ConquestBadge.h"
#include "game/display/page/top/FramePage.h"
#include "game/display/popup/Popup.h"
#include "game/display/popup/main/EventNews.h"
#include "game/display/popup/main/QuickAttackConfigPopup.h"
#include "lib/L.h"
#include "platform/Embedded.h"
#include "platform/Http.h"

namespace {

class UnusedScreens : public OnlineTest {
protected:
    UnusedScreens() { login(); }
};

TEST_F(UnusedScreens, TicketsRepeatAWonBattle)
{
    // Counts anew at each call, because the number of tickets changes during the test.
    const auto tickets = [] { return ItemData::getItemCountByKey(Config::FAST_DEFENCE_TICKET); };
    set("player.cash=1000");
    Popup::open<QuickAttackConfigPopup>(Battle{Battle::Stage, 1, 1});
    EXPECT_EQ(text("text_ap_point"), std::to_string(tickets()));
    // Raises the number of battles to 2, which the request must later carry as "count=2".
    tap("btn_plus");
    tap("btn_quick_attack");
    ASSERT_TRUE(untilShown("item_buy")) << "a player without tickets must be able to buy them";
    // Opening the shop must not change the number of tickets; the purchase needs its own tap.
    EXPECT_EQ(tickets(), 0);
    // One tap must both buy the tickets and start the battles, since nothing else is tapped before
    // the victory appears.
    tap("btn_buy");
    EXPECT_TRUE(untilShown("attack_win"));
    EXPECT_THAT(newRequests(), testing::HasSubstr("count=2"));

    set("item.5.count=1");
    // Gives the client's own record the same single ticket as the setting above. Two battles then
    // lack 2 - 1 = 1 ticket, as the popup must say.
    ItemData::getItemByKey(Config::FAST_DEFENCE_TICKET)->count = 1;
    Popup::open<QuickAttackConfigPopup>(Battle{Battle::Stage, 1, 1});
    tap("btn_plus");
    tap("btn_quick_attack");
    ASSERT_TRUE(untilShown("item_buy"));
    EXPECT_EQ(Popup::getPopup("item_buy")->part<TextField>("text_count").text(), "You need 1 more.")
        << "the player's own ticket must count";
}

TEST_F(UnusedScreens, NewsPageShowsTheSameAsThePopup)
{
    GameView::loadPage("event_banner");
    const std::string first = text("row_0.text_title");
    // Two empty titles would be equal too, so the first one must be shown to have content.
    EXPECT_NE(first, "");
    // Closes the page first, so that the same path `row_0.text_title` can't find the page's row
    // again.
    tap("btn_close");
    GameView::loadPopup("event_banner");
    EXPECT_EQ(text("row_0.text_title"), first);
}

TEST_F(UnusedScreens, NewsIsForNewOrReturningPlayers)
{
    for (const auto& [gifts, news] : {std::pair{1, EventNews::NewPlayers}, {0, EventNews::ReturningPlayers}}) {
        GameData::player->event_chk = gifts;
        EXPECT_EQ(EventNews::current()[0].kind, news);
        EXPECT_NE(EventNews::current()[1].kind, EventNews::ReturningPlayers);
    }
}

TEST_F(UnusedScreens, NewsNamesTwoNewHeroesOrTellsOfTheTemple)
{
    receive("<pub_event_list><pub_event/></pub_event_list>");
    // News of heroes needs at least two ids. With none or one, the temple takes its place; a third
    // id changes nothing.
    for (const auto& [ids, expected] : {std::pair("", EventNews::Temple),
                                        {"166", EventNews::Temple},
                                        {"166,122", EventNews::NewHeroes},
                                        {"166,122,80", EventNews::NewHeroes}}) {
        GameData::hero_event = std::make_shared<HeroEventModel>();
        GameData::hero_event->hero_ids = ids;
        // Gathers just these two kinds and ignores other news. `ElementsAre` then demands exactly
        // one entry, so showing both kinds fails as well.
        std::vector<EventNews::Kind> told;
        for (const EventNews& news : EventNews::current())
            if (news.kind == EventNews::Temple || news.kind == EventNews::NewHeroes) told.push_back(news.kind);
        EXPECT_THAT(told, testing::ElementsAre(expected)) << ids;
    }
}

TEST_F(UnusedScreens, NewsHasNoSpacesInChineseAndJapanese)
{
    set("player.event_chk=1");
    for (const auto& [language, joint] : {std::pair{"en", ". "}, {"ja", "\u3002"}, {"ch_hans", "\u3002"}}) {
        L::setL(language, *Embedded::find("language/" + std::string(language) + ".txt"));
        const std::string news = EventNews::current()[0].detail;
        // Proves that the text has a joint between sentences at all. Without this, the check for a
        // superfluous space could pass on a text with no full stop.
        EXPECT_NE(news.find(joint), std::string::npos) << news;
        EXPECT_EQ(news.find("\u3002 "), std::string::npos) << news;
    }
}

TEST_F(UnusedScreens, BadgeAnnouncesConquests)
{
    // A positive `next_remain` announces a conquest, and -1 means that it is running. As the count
    // falls, the badge changes between name and clock: 3605 shows the name, 3601 shows 01:00:01.
    // The values -10 and 90000 hide it.
    const struct {
        int next_remain, left;
        const char* told; ///< the badge's text; empty if the badge is hidden
    } cases[] = {
        {3600, 3605, "Soon: Conquest"}, {3600, 3601, "01:00:01"}, {-1, 65, "Now: Conquest"},
        {-1, 60, "00:01:00"},           {-10, 3605, ""},          {90000, 3605, ""},
    };
    const auto badge = Classes::make<ConquestBadge>();
    for (const auto& it : cases) {
        GcqMainModel schedule;
        schedule.name = "Conquest";
        schedule.next_remain = it.next_remain;
        // Both counters get the same value, so a case doesn't depend on which of them the badge
        // reads in its state.
        schedule.next_remain_updater.count = schedule.ing_remain.count = it.left;
        badge->Build(&schedule);
        EXPECT_EQ(badge->visible ? badge->part<TextField>("text_remain").text() : "", it.told)
            << it.next_remain << " " << it.left;
    }
    badge->Build(nullptr);
    EXPECT_FALSE(badge->visible);
}

TEST_F(UnusedScreens, TheOlderEditorPlacesTowers)
{
    const auto editor = Classes::make<CTownSection>();
    editor->Create(*Page::get<FramePage>());
    editor->Build();
    // Forgets the requests that building the editor has caused, so that the next check sees what
    // `clearTower()` sends.
    newRequests();
    editor->clearTower();
    until([] { return !Http::active(); });
    EXPECT_THAT(newRequests(), testing::HasSubstr("sub_type=11111111"));
    // Changes the second of the eight digits from 1 to 2 and must leave the others as they were
    // after clearing.
    editor->deployTower(2, HeroData::getHero(111), 2);
    until([] { return !Http::active(); });
    EXPECT_THAT(newRequests(), testing::HasSubstr("sub_type=12111111"));
}

TEST_F(UnusedScreens, GuildBuffCanBeChosen)
{
    set("player.guild_id=0");
    GuildData::guild = std::make_shared<Guild>();
    // Opens the popup for a guild with `count` buffs left and `remain` seconds of a running one.
    // Returns true only if both choices can be tapped.
    const auto open = [](int count, int remain) {
        GuildData::guild->buf_count = count;
        GuildData::guild->buf_remain.setCount(remain);
        GameView::loadPopup("clan_buf");
        return canTap("btn_atk") && canTap("btn_exp");
    };
    EXPECT_FALSE(open(0, 0));
    // Two buffs are left, but one still runs for 60 s, so no other can be chosen yet.
    EXPECT_FALSE(open(2, 60));
    ASSERT_TRUE(open(2, 0));
    EXPECT_EQ(text("text_atk"), "10%");
    newRequests();
    tap("btn_exp");
    until([] { return !Http::active(); });
    EXPECT_THAT(newRequests(), testing::HasSubstr("buf_id=2"));
}

} // namespace
