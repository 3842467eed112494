// Tests of the temple, where players summon and hire heroes, with the local server. Each payment counts once, even on a
// bad network.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/Value.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/PubPage.h"
#include "game/display/popup/Popup.h"
#include "game/display/wordsOn.h"
#include "game/logic/HeroLogic.h"
#include "lib/L.h"

namespace {

class Temple : public OnlineTest {
protected:
    Temple()
    {
        login();
        PubPage::load();
        EXPECT_TRUE(untilShown("pub"));
    }

    static PlayerHero& offers() { return GameData::player_hero; }

    /// Makes the temple offer the heroes in `player_hero`, by replacing the server's answer.
    static void offer(const std::string& player_hero, const std::string& more = "")
    {
        spoil("game/hero/pub/doRareSummon", "answer", 1,
              "<r><player_hero>" + player_hero + "</player_hero>" + more + "</r>");
        HeroLogic::recruitFriend();
    }

    void retry()
    {
        ASSERT_TRUE(untilShown("connect"));
        tap("btn_ok");
    }
};

/// Each action is tried with two faults. With "status", the server doesn't carry out the action. With "lost", the
/// server carries out the action, but the answer is lost.
TEST_F(Temple, ActionsArePaidOnceOnABadConnection)
{
    useLocalFeatures();
    const int heimdall = 104, banshee = 203;
    std::size_t heroes = HeroData::getHeroList().size();
    for (const auto& [failure, hero] : {std::pair("status", heimdall), std::pair("lost", banshee)}) {
        set("player_hero.pub2=" + std::to_string(hero));
        HeroLogic::requestHeroData();
        waitForCover();
        tap("instSlotBundle.instSlot_1");
        spoil("game/hero/pub/doHire", failure, 2);
        tap("btn_hire");
        retry();
        retry();
        ASSERT_TRUE(untilShown("volatile_b")) << failure;
        EXPECT_THAT(Popup::getPopup("volatile_b")->part<TextField>("instE.text_message").text(),
                    testing::HasSubstr(HeroData::getModel(hero)->name))
            << failure;
        EXPECT_EQ(HeroData::getHero(hero)->enhance, 0) << failure << ": the hero came twice";
        EXPECT_EQ(HeroData::getHeroList().size(), ++heroes) << failure;
        EXPECT_EQ(text("text_hero_count"), "0/6") << failure << ": the other heroes must leave";
        EXPECT_FALSE(canTap("btn_hire")) << failure;
        seconds(3); // until the toast has faded
    }

    const int tickets = ItemData::getItemCountByKey("Recruit3"), gauge = offers().rare_count;
    for (const char* failure : {"status", "lost"}) {
        spoil("game/hero/pub/doRareSummon", failure);
        const int before = ItemData::getItemCountByKey("Recruit3");
        HeroLogic::recruitRecruit3Check();
        retry();
        ASSERT_TRUE(until([&] { return ItemData::getItemCountByKey("Recruit3") == before - 1; })) << failure;
        waitForCover();
    }
    EXPECT_EQ(ItemData::getItemCountByKey("Recruit3"), tickets - 2);
    EXPECT_EQ(offers().rare_count, gauge + 2);
}

/// The temple opens with a rare hero selected, or with the first hero if none is rare. It must forget the selection of
/// the last visit, or the player could hire the wrong hero.
TEST_F(Temple, OpensWithTheFirstHeroUnlessOneIsRare)
{
    for (const auto& [third, chosen] : {std::pair("302", "Heimdall"), {"208", "Medusa"}}) {
        set("player_hero.pub1=104");
        set("player_hero.pub2=203");
        set("player_hero.pub3=" + std::string(third));
        HeroLogic::requestHeroData();
        waitForCover();
        tap("instSlotBundle.instSlot_1");
        EXPECT_EQ(text("instSlotHeroCur.text_name"), "Banshee");
        backKey();
        PubPage::load();
        ASSERT_TRUE(untilShown("pub"));
        EXPECT_EQ(text("instSlotHeroCur.text_name"), chosen);
    }
}

/// Summoning is free at first, and then costs friend points. The tenth time always brings a rare hero.
TEST_F(Temple, FriendSummonsFillTheirGauge)
{
    const int points = FriendData::playerMirrin.friend_point;
    for (int left = 7; left > 0; --left) {
        EXPECT_EQ(offers().friend_count, 10 - left);
        HeroLogic::recruitFriend();
        waitForCover();
    }
    EXPECT_EQ(offers().friend_count, 0);
    EXPECT_TRUE(offers().chkRareHero());
    EXPECT_EQ(FriendData::playerMirrin.friend_point, points - 4 * 100);
    EXPECT_TRUE(untilShown("rare_card"));
}

/// The temple unveils the offered heroes one by one. The player can hire them when all are visible. A tap unveils all
/// immediately.
TEST_F(Temple, HeroesAreUnveiledOneByOne)
{
    const char* const offers =
        "<pub1>104</pub1><pub2>203</pub2><pub3>302</pub3><pub4>306</pub4><pub5>402</pub5><pub6>404</pub6>";
    for (const bool waits : {true, false}) {
        offer(offers);
        const auto isLastPlaceSeen = [] {
            return Hands::find("instSlotHeroCur") && text("instSlotHeroCur.text_name") == "Pirate";
        };
        EXPECT_TRUE(until(isLastPlaceSeen)) << "the last place must be unveiled first";
        EXPECT_FALSE(canTap("btn_hire"));
        if (waits)
            seconds(3);
        else
            tap(Point{400, 400});
        EXPECT_EQ(text("instSlotHeroCur.text_name"), "Heimdall");
        EXPECT_TRUE(canTap("btn_hire"));
    }
}

/// The temple plays a sound for each unveiled hero, which mustn't be heard in the town.
TEST_F(Temple, EffectsEndWhenThePlayerLeaves)
{
    offer("<pub1>104</pub1><pub2>203</pub2>");
    waitForCover();
    const auto temple = Page::find<PubPage>();
    ASSERT_TRUE(temple->isBusy());
    tap("btn_close");
    EXPECT_FALSE(temple->isBusy());
    PubPage::load();
    ASSERT_TRUE(untilShown("pub"));
    EXPECT_EQ(text("instSlotHeroCur.text_name"), "Heimdall");
    EXPECT_TRUE(canTap("btn_hire"));
}

TEST_F(Temple, ShowsTheChanceOfFeaturedHeroes)
{
    for (const auto& [percent, digits] : {std::pair(35, "heroes\n3\n5\n%"), {100, "heroes\n1\n0\n0\n%"}}) {
        receive("<pub_event_list><pub_event><hero_ids>107</hero_ids><value>" + std::to_string(percent) +
                "</value></pub_event></pub_event_list>");
        seconds(0.1);
        EXPECT_THAT(wordsOn(*Page::find<PubPage>()), testing::HasSubstr(digits));
    }
}

/// The temple offers two rare heroes, Medusa and Zeus. It must present and select Zeus, who has the higher grade. If
/// the player summons again, new heroes replace them, so the temple must ask first.
TEST_F(Temple, PresentsTheBetterRareHeroAndAsksBeforeItLeaves)
{
    offer("<pub3>208</pub3><pub5>111</pub5><friend_count>4</friend_count><recruit_count>0</recruit_count>",
          "<rare_get>5</rare_get>");
    ASSERT_TRUE(untilShown("rare_card"));
    EXPECT_EQ(text("card.instSlotHeroCur.text_name"), "Zeus");
    tap(Point{640, 360});
    ASSERT_TRUE(untilShown("hero_get"));
    EXPECT_EQ(text("insGauge1.text_count"), "3/10"); // rises when Zeus's presentation has ended
    tap(Point{640, 360});
    EXPECT_EQ(text("instSlotHeroCur.text_name"), "Zeus") << "the better one must be selected";
    EXPECT_TRUE(until([] { return text("insGauge1.text_count") == "4/10"; }));

    newRequests();
    // A new summon would replace both, so the client asks first, even if the summon is free.
    for (const char* summon : {"btn_mid.btn", "btn_rare.btn"}) {
        tap(summon);
        ASSERT_TRUE(untilShown("decide")) << summon;
        tap("btn_cancel");
    }
    EXPECT_THAT(newRequests(), testing::Not(testing::HasSubstr("doRareSummon")));
}

/// The temple offers heroes, and the player hasn't hired one yet. If the player summons again, new heroes replace them,
/// so the temple must ask first.
TEST_F(Temple, AsksBeforeItReplacesHeroesOfARareSummons)
{
    for (const char* summons : {"btn_mid.btn", "btn_mid.btn", "btn_rare.btn"}) {
        spoil("game/hero/pub/doRareSummon", "answer", 1,
              "<r><player_hero><pub1>104</pub1><pub2>203</pub2></player_hero></r>");
        tap(summons);
        waitForCover();
        EXPECT_EQ(shown().back(), "pub") << summons;
        seconds(5);
    }
    const auto expectQuestions = [this] {
        for (const char* summons : {"btn_mid.btn", "btn_rare.btn"}) {
            tap(summons);
            EXPECT_EQ(shown().back(), "decide") << summons;
            tap("btn_cancel");
        }
    };
    expectQuestions();

    offer("<pub1>104</pub1>"); // after this friend summon, no question is necessary
    waitForCover();
    seconds(5);
    spoil("game/hero/pub/doRareSummon", "status");
    tap("btn_rare.btn");
    set("player_hero.pub1=203"); // the server has carried out the summon, but its answer was lost
    retry();
    waitForCover();
    EXPECT_FALSE(canTap("btn_hire")) << "the new heroes must be revealed one by one";
    seconds(5);
    expectQuestions();
}

TEST_F(Temple, WithoutFreeSummonsAndTicketsOffersATicket)
{
    offers().recruit_count = Value::getInt("MaxRecruitFree");
    ItemData::getItemByKey("Recruit3")->count = 0;
    tap("btn_rare.btn");
    EXPECT_EQ(shown().back(), "item_buy");
}

/// If the player hires a hero again, the hero becomes stronger, up to a limit.
TEST_F(Temple, HiringAnOwnedHeroMakesItStronger)
{
    const auto own = HeroData::getHero(105);
    const int attack = HeroData::getAtk(105);
    const auto heroes = HeroData::getHeroList().size();
    set("player_hero.pub1=105");
    HeroLogic::requestHeroData();
    waitForCover();
    tap("instSlotBundle.instSlot_0");
    EXPECT_EQ(text("text_choice"), L::g("UI_HERO_REBIRTH_TEXT_RESULT_IS_OWNED", own->model()->name));
    spoil("game/hero/pub/doHire", "answer", 1,
          "<r><hero><hero_id>105</hero_id><level>" + std::to_string(own->level) +
              "</level><enhance>1</enhance><org_enhance>0</org_enhance></hero><chkEvent>1</chkEvent></r>");
    HeroLogic::hire(1);
    ASSERT_TRUE(untilShown("compose_success"));
    EXPECT_EQ(text("text_stat_0"), std::to_string(attack));
    EXPECT_EQ(text("text_stat_add_0"), "") << "the value must appear after the animation";
    tap("btn_ok");
    EXPECT_EQ(shown().back(), "compose_success");
    EXPECT_TRUE(until([&] { return text("text_stat_add_0") == "+" + std::to_string(int(attack * 1.15) - attack); }));
    EXPECT_EQ(text("text_stat_add_2"), "") << "no other value may rise";
    tap("btn_ok");
    EXPECT_EQ(HeroData::getHeroList().size(), heroes);

    set("hero.105.enhance=" + std::to_string(HeroData::getModel(105)->max_enhance));
    set("player_hero.pub2=105");
    const int medals = GameData::player->medal;
    HeroLogic::hire(2);
    ASSERT_TRUE(untilShown("simple")) << "a hero at the limit must bring something else";
    EXPECT_GT(GameData::player->medal, medals);
    tap("btn_ok");

    set("player_hero.pub3=0"); // the third place in the temple is empty, so nobody can be hired there
    HeroLogic::hire(3);
    EXPECT_TRUE(untilShown("simple"));
    EXPECT_EQ(HeroData::getHeroList().size(), heroes);
}

} // namespace
