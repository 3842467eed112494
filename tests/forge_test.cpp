// Tests of the forge, where equipment is enhanced, with the local server.

#include <gmock/gmock.h>

#include "Actions.h"
#include "Files.h"
#include "OnlineTest.h"
#include "Tables.h"
#include "game/data/BattleResult.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/popup/Popup.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/EquipLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/PlayerLogic.h"
#include "lib/StringUtil.h"

namespace {

// These are ids of single pieces that the player owns, not of their models. The piece 1001, for
// instance, is sent by the server with the model 51 in its `equip_id`.
constexpr int golden_sword = 1001, silver_sword = 1003, titan_sword = 1004, iron_armour = 1005, silver_ingot = 1009;
// Positions in the list on the equip page under the tab that is shown first. They hold only while
// the list keeps the order that TabsListEquipmentByItsPlace checks.
constexpr int titan_cell = 0, golden_cell = 1, silver_cell = 2;

class Forge : public OnlineTest {
protected:
    // GoogleTest builds a new fixture for each test, so each one starts logged in, on the equip
    // page and with no cover over it.
    Forge()
    {
        login();
        GameView::loadPage("equip");
        waitForCover();
    }

    // The cell must be tapped first, because the buttons act on the selected piece. The equip page
    // has to be on top, so a popup from an earlier call must be closed before.
    void open(int weapon, const char* button)
    {
        tap("instEquipSrc.instPaze_0.instSlot_" + std::to_string(weapon));
        tap(button);
    }

    // The pointer isn't checked, so the piece must still exist. After a piece has been sold or
    // melted, ask `EquipData::getEquip()` instead, as the tests below do.
    static Equip& piece(int id) { return *EquipData::getEquip(id); }
    static int gold() { return GameData::player->gold; }
    static int count(const char* item) { return ItemData::getItemCountByKey(item); }
    // The pointer to a member picks the price, such as `upgrade_cost` or `sell_cost`. The row
    // belongs to the current level of the piece, so the same call returns another price after an
    // upgrade. Read a price before the action that it is compared with.
    static int costOf(int id, int EquipLevelNumModel::*cost)
    {
        return (*EquipData::getLevelModelByEquip(piece(id))).*cost;
    }

    /// Sets the level of a piece of equipment on the server. The client receives the new level when `wearer` takes the
    /// piece off.
    void raise(int id, int wearer, int level)
    {
        set("equip." + std::to_string(id) + ".level=" + std::to_string(level));
        // Setting the value on the server sends nothing to the client. Any test that uses this
        // helper therefore also leaves the first slot of `wearer` empty.
        HeroLogic::unequip(wearer, 1);
        // A failed ASSERT leaves only this helper, and the calling test goes on.
        ASSERT_TRUE(until([&] { return piece(id).level == level; }));
        waitForCover();
    }

    /// Runs the action twice. Each time, the connection fails two times, and the player retries.
    void failTwice(const std::string& path, const std::function<void()>& act)
    {
        for (const char* failure : {"status", "lost"}) { // "lost": the server carries out the action before the failure
            // Two failures hit the first request and the first retry, so the second retry gets
            // through. Each pass must take effect once, which makes two effects for one call of
            // this helper.
            spoil("game/" + path, failure, 2);
            act();
            for (int retry = 0; retry < 2; ++retry) {
                ASSERT_TRUE(untilShown("connect")) << path;
                tap("btn_ok");
            }
            waitForCover();
            // The effect of the finished action needs this time to end before the next pass taps
            // the same button.
            seconds(3);
        }
    }
};

TEST_F(Forge, ActionsArePaidOnceOnABadConnection)
{
    // LostAnswerShowsTheSameResult leaves this call out and so covers the server that ignores
    // idempotency keys.
    useLocalFeatures();
    open(golden_cell, "btn_equip_select_enhance");
    // The box chooses protection, with which an enhancement can't fail. Without it, the level
    // after two upgrades would depend on luck.
    tap("instCheckBox");
    const int level = piece(golden_sword).level, protections = count("ProtectEquipUpgrade");
    // The first price must be taken now, before the level changes. The sword goes from level 8 to
    // 10, and the price grows by 100 a level up to 1,000 at level 10. The upgrades cost 800 and
    // 900: the first is subtracted here, and the second is found below as 1,000 - 100.
    int purse = gold() - costOf(golden_sword, &EquipLevelNumModel::upgrade_cost);
    failTwice("equip/doUpgrade", [&] { tap("btn_enforce_0"); });
    // `costOf()` returns the price of the next upgrade. The last upgrade cost 100 less.
    purse -= costOf(golden_sword, &EquipLevelNumModel::upgrade_cost) - 100;
    EXPECT_EQ(piece(golden_sword).level, level + 2);
    EXPECT_EQ(count("ProtectEquipUpgrade"), protections - 2);
    EXPECT_EQ(gold(), purse);

    const int accelerators = count("Accelerate");
    failTwice("equip/doUpgradeAccelerate", [] { EquipLogic::upgradeAccelerate(); });
    EXPECT_EQ(count("Accelerate"), accelerators - 2);
    EXPECT_EQ(GameData::player_equip->upgrade_delay_remain.count, 0);
    tap("btn_close");

    // Imbuing needs level 40 or more, and the silver sword starts at level 5.
    raise(silver_sword, 211, 45);
    const int scrolls = count("ImbueScroll");
    // Imbuing doesn't change the level, so both times cost the same, unlike the upgrades above.
    purse = gold() - 2 * costOf(silver_sword, &EquipLevelNumModel::imbue_cost);
    failTwice("imbue/doImbue", [] { EquipLogic::imbue(silver_sword); });
    EXPECT_EQ(count("ImbueScroll"), scrolls - 2);
    EXPECT_EQ(gold(), purse);
    EXPECT_NE(piece(silver_sword).getFullImbueStr(), "");
}

/// The piece is enhanced on another device while the popup is open.
TEST_F(Forge, OpenPopupShowsTheNewPrice)
{
    open(titan_cell, "btn_equip_select_enhance");
    // The popup is already open here, so it must react to the new data by itself instead of
    // reading the price once when it opens.
    raise(titan_sword, 111, 30);
    // This gives the popup a moment to redraw. No animation has to end.
    seconds(0.1);
    EXPECT_EQ(text("text_price_0"), StringUtil::commaInt(costOf(titan_sword, &EquipLevelNumModel::upgrade_cost)));
}

/// Beginners enhance a Wooden Sword, whose values are the smallest of all.
TEST_F(Forge, EachEnhancementMakesThePieceStronger)
{
    // Counts the models that were really compared. Without it, the test would pass with empty
    // tables, because the loop would skip every id.
    int checked = 0;
    for (int id = 1; id < 1000; ++id) {
        const auto model = EquipData::getModel(id);
        if (!model || model->is_material) continue;
        // A piece that nobody owns is enough, since the values are worked out from its model and
        // level.
        Equip equip;
        equip.equip_id = id;
        // The argument of `atk_by_level()` and `hp_by_level()` is added to the level: at level 1,
        // the values of level 2 are compared with those of level 1. The loop ends before the
        // highest level, which has no next one. The sum must really grow, so rounding may not
        // swallow a step.
        for (equip.level = 1; equip.level < model->max_level; ++equip.level)
            ASSERT_GT(equip.atk_by_level(1) + equip.hp_by_level(1), equip.atk_by_level(0) + equip.hp_by_level(0))
                << model->name << " of level " << equip.level;
        ++checked;
    }
    EXPECT_GT(checked, 0);
}

TEST_F(Forge, EnhancedSwordRaisesTheWearersPower)
{
    // The hero is looked up again at each call, so that polling sees the power after the answer
    // has arrived.
    const auto powerOfWearer = [] { return HeroData::getHero(piece(golden_sword).hero_id)->power; };
    // Without a wearer, there would be no hero whose power could be read.
    ASSERT_GT(piece(golden_sword).hero_id, 0);
    const int before = powerOfWearer();
    EquipLogic::upgradeItemCheck(golden_sword, true);
    EXPECT_TRUE(until([&] { return powerOfWearer() > before; }));
}

TEST_F(Forge, MaterialIsUsedOnceAfterLostAnswers)
{
    useLocalFeatures();
    open(titan_cell, "btn_equip_select_evolution");
    const auto pieces = EquipData::getAllEquipList().size();
    // Evolving costs the selling price of the material. It must be read while the ingot exists,
    // because `costOf()` can't look up a piece that is gone.
    const int purse = gold() - costOf(silver_ingot, &EquipLevelNumModel::sell_cost);
    tap("instEquipMaterial.instPaze_0.instSlot_0");
    tap("btn_equip_select_material");
    // The server melts the ingot at the first request, although the client sees a failure. The
    // retries then name a material that no longer exists, and must neither fail nor charge again.
    spoil("game/equip/doEnhance", "lost", 2);
    tap("btn_evolution");
    for (int retry = 0; retry < 2; ++retry) {
        ASSERT_TRUE(untilShown("connect"));
        tap("btn_ok");
    }
    // The ingot disappears from the client's data when an answer arrives at last. Only then do the
    // numbers below make sense.
    ASSERT_TRUE(until([] { return !EquipData::getEquip(silver_ingot); }));
    EXPECT_EQ(EquipData::getAllEquipList().size(), pieces - 1);
    EXPECT_EQ(gold(), purse);
    EXPECT_EQ(piece(titan_sword).enhance_level, 1);
    EXPECT_EQ(text("text_stat_0"), "0") << "the value changes after the material's animation";
    EXPECT_TRUE(until([] { return text("text_stat_0") == "1"; }));
    EXPECT_EQ(text("text_stat_1"), "+10%");
    EXPECT_EQ(text("instGuage.instTxt"), "160/400");
    EXPECT_FALSE(canTap("btn_evolution")) << "there is no material left";
}

TEST_F(Forge, TellsAllThatAMaterialHasBrought)
{
    set("equip.1009.equip_id=76"); // a divine ingot instead of the silver one is worth three levels
    open(titan_cell, "btn_equip_select_evolution");
    tap("instEquipMaterial.instPaze_0.instSlot_0");
    tap("btn_equip_select_material");
    tap("btn_evolution");
    // Each evolution level adds 10%, so three levels at once must be announced as 30%, not as the
    // 10% of a single step.
    ASSERT_TRUE(until([] { return piece(titan_sword).enhance_level == 3; }));
    EXPECT_EQ(text("plate.text_gain"), "All bonuses +30%");
}

/// The answer to an action in the forge is lost. The server can't repeat the answer, because it ignores idempotency
/// keys. The client must derive the result from what the player owns now.
TEST_F(Forge, LostAnswerShowsTheSameResult)
{
    // Without a count, one request is spoiled, so a single retry is enough. An ASSERT that fails
    // in here leaves only the lambda.
    const auto lose = [this](const char* path, const char* button) {
        spoil(path, "lost");
        tap(button);
        ASSERT_TRUE(untilShown("connect"));
        tap("btn_ok");
        waitForCover();
    };
    open(golden_cell, "btn_equip_select_enhance");
    const int level = piece(golden_sword).level, next_price = 100;
    const int price = costOf(golden_sword, &EquipLevelNumModel::upgrade_cost);
    tap("instCheckBox"); // with protection, the enhancement can't fail
    lose("game/equip/doUpgrade", "btn_enforce_0");
    // The effect must be checked before the pause below, since it ends within those three seconds.
    // It proves that the client recognized a success from the higher level alone.
    EXPECT_TRUE(Popup::getPopup("equip_enhance")->part<DisplayObject>("instFxSuccess").visible);
    seconds(3);
    EXPECT_EQ(piece(golden_sword).level, level + 1);
    EXPECT_EQ(text("text_price_0"), StringUtil::commaInt(price + next_price));
    tap("btn_close");
    open(golden_cell, "btn_equip_select_enhance");
    EXPECT_NE(text("text_percent"), "100%") << "protection costs money and must be chosen each time";
    tap("btn_close");

    open(titan_cell, "btn_equip_select_evolution");
    tap("instEquipMaterial.instPaze_0.instSlot_0");
    tap("btn_equip_select_material");
    lose("game/equip/doEnhance", "btn_evolution");
    seconds(3);
    EXPECT_FALSE(EquipData::getEquip(silver_ingot));
    EXPECT_FALSE(canTap("btn_evolution")) << "the used material must not stay selected";
}

/// On a slow connection, the player may open the forge before its data has arrived.
TEST_F(Forge, CountdownRunsWhenItsDataArrivesLate)
{
    // The popup now opens without any data for its countdown, and must start the countdown when
    // the data arrives.
    GameData::player_equip.reset();
    open(golden_cell, "btn_equip_select_enhance");
    receive("<player_equip><upgrade_prop_remain>600</upgrade_prop_remain></player_equip>");
    const std::string before = text("text_remain_time");
    // The 600 seconds sent above are ten minutes.
    EXPECT_THAT(before, testing::HasSubstr("10:00"));
    seconds(3);
    EXPECT_NE(text("text_remain_time"), before);
}

TEST_F(Forge, RefusesImpossibleActions)
{
    // The armour is sold first, so that two of the wishes below can name a piece which no longer
    // exists.
    EquipLogic::sell(iron_armour);
    ASSERT_TRUE(until([] { return !EquipData::getEquip(iron_armour); }));
    // Level 50 is the highest of this sword, which the second wish needs.
    raise(silver_sword, 211, 50);
    const std::pair<const char*, std::function<void()>> wishes[] = {
        {"a sold piece is enhanced", [] { EquipLogic::upgradeItemCheck(iron_armour, false); }},
        {"a piece is enhanced beyond its highest level", [] { EquipLogic::upgradeItemCheck(silver_sword, true); }},
        {"an equipped piece is melted", [] { EquipLogic::enhance(titan_sword, golden_sword); }},
        {"a sold piece is melted", [] { EquipLogic::enhance(titan_sword, iron_armour); }},
        {"a piece is melted into itself", [] { EquipLogic::enhance(titan_sword, titan_sword); }},
        {"a common piece evolves", [] { EquipLogic::enhance(silver_sword, silver_ingot); }},
        {"a set piece is imbued", [] { EquipLogic::imbue(golden_sword); }},
        {"a low piece is imbued", [] { EquipLogic::imbue(titan_sword); }}};
    // Counted after the sale and after `raise()`, so only the refused wishes could change these
    // numbers.
    const auto pieces = EquipData::getAllEquipList().size();
    const int purse = gold(), protections = count("ProtectEquipUpgrade");
    for (const auto& [what, wish] : wishes) {
        wish();
        ASSERT_TRUE(untilShown("simple")) << what;
        // The popup must be closed before the next wish. Otherwise, `untilShown()` would find the
        // old one, and a missing refusal would go unnoticed.
        tap("btn_ok");
        EXPECT_EQ(gold(), purse) << what;
    }
    EXPECT_EQ(EquipData::getAllEquipList().size(), pieces);
    EXPECT_EQ(count("ProtectEquipUpgrade"), protections);
}

TEST_F(Forge, EachResultHasItsEffect)
{
    open(golden_cell, "btn_equip_select_enhance");
    // Builds an answer that holds the golden sword at `level`. The answers don't say whether the
    // try succeeded, so the client has to tell it from the level.
    const auto answer = [](int level, const char* more) {
        return "<r><equip><id>1001</id><hero_id>111</hero_id><equip_id>51</equip_id><level>" + std::to_string(level) +
               "</level></equip>" + more + "</r>";
    };
    const char* rested = "<item_list><item><item_id>6</item_id><count>3</count></item></item_list>";
    // The order matters, because each level is compared with the one before. The sword starts at
    // level 8: 9 is a success, 9 again a failure, 10 a success and 10 again a failure. The item
    // list in the last two answers selects the other pair of effects.
    const std::tuple<int, const char*, const char*> results[] = {
        {9, "", "instFxSuccess"}, {9, "", "instFxFail"}, {10, rested, "instFxCool"}, {10, rested, "instFxCoolFail"}};
    for (const auto& [level, more, name] : results) {
        const DisplayObject& effect = Popup::getPopup("equip_enhance")->part(name);
        spoil("game/equip/doUpgrade", "answer", 1, answer(level, more));
        tap("btn_enforce_0");
        waitForCover();
        EXPECT_TRUE(effect.visible) << name;
        seconds(3);
        EXPECT_FALSE(effect.visible) << name << " must end";
    }
    EXPECT_EQ(text("text_price_0"), "1,000") << "the price of the next level";

    // The player goes on by hand before the answer to the last automatic try arrives. Only that try succeeds.
    for (const char* path : {"game/equip/doUpgeadeAuto", "game/equip/doUpgrade"})
        spoil(path, "answer", 1, answer(11, ""));
    // The sword is at level 10 now, and both answers say 11. The automatic try raises it from 10
    // to 11, so the try by hand, answered later, finds 11 unchanged and must show a failure.
    // Comparing with the level at the time of the tap would show a second success.
    tap("btn_enforce_1");
    for (const char* button : {"btn_enforce_1_stop", "btn_enforce_0"}) tapUnchecked(button);
    waitForCover();
    EXPECT_TRUE(Popup::getPopup("equip_enhance")->part<DisplayObject>("instFxFail").visible);
}

TEST_F(Forge, AChosenCharmIsUsedOrBought)
{
    // Waits for a request that contains `action`, and returns the text from there on, so that
    // earlier requests can't satisfy the check. It uses EXPECT because ASSERT doesn't compile in a
    // function that returns a value.
    const auto sent = [](const char* action) {
        std::string requests;
        EXPECT_TRUE(until([&] { return (requests += newRequests()).find(action) != std::string::npos; }));
        return requests.substr(requests.find(action));
    };
    open(golden_cell, "btn_equip_select_enhance");
    tap("instCheckBox");
    tap("btn_enforce_1");
    EXPECT_THAT(sent("doUpgeadeAuto"), testing::HasSubstr("enable=true")) << "automatic tries must use it, too";
    tapUnchecked("btn_enforce_1_stop");
    waitForCover();
    seconds(3);

    // Only the client's own count is changed. It must notice the missing charm before it sends
    // anything, and offer to buy one.
    ItemData::getItemByKey("ProtectEquipUpgrade")->count = 0;
    tap("btn_enforce_0");
    ASSERT_EQ(shown().back(), "item_buy");
    tap("btn_shop");
    EXPECT_EQ(shown().back(), "shop") << "the anvil must not cover the shop";
}

TEST_F(Forge, AutomaticEnhancingGoesOnUntilStopped)
{
    int tries = 0;
    // Adds the requests since the last call to `tries`, so the result is the total since the test
    // began. Within this test, the name hides `count()` of the fixture.
    const auto count = [&] {
        const std::string requests = newRequests();
        for (std::size_t at = 0; (at = requests.find("doUpgeadeAuto", at)) != std::string::npos; ++at) ++tries;
        return tries;
    };
    // Each step costs gold, so a purse below the given amount shows that an answer has arrived.
    const auto answered = [](int purse) { return until([=] { return gold() < purse; }); };
    open(titan_cell, "btn_equip_select_enhance");
    const int purse = gold();
    // Stopping and starting again at once must continue the one series. If the old series ran on
    // beside the new one, there would be twice as many requests.
    const auto stopAndGoOn = [&] {
        tapUnchecked("btn_enforce_1_stop"); // immediately: `tap()` would wait for the answer
        tapUnchecked("btn_enforce_1");
    };
    tap("btn_enforce_1");
    stopAndGoOn(); // while an enhancement is in flight
    backKey();     // then the player opens the popup again, and starts a new series
    for (const char* part : {"instEquipSrc.instPaze_0.instSlot_0", "btn_equip_select_enhance", "btn_enforce_1"})
        tapUnchecked(part);
    ASSERT_TRUE(answered(purse));
    stopAndGoOn(); // between two enhancements
    // `gold()` is read when this line is reached, after the first answer, so this waits for the
    // second one.
    ASSERT_TRUE(answered(gold()));
    // Long enough for a request of a second series to show up, but shorter than the pause before
    // the third step.
    seconds(0.5);
    EXPECT_EQ(count(), 2) << "only one series may run";

    backKey();
    seconds(3);
    EXPECT_EQ(count(), 2) << "the series must end when the popup is closed";

    open(titan_cell, "btn_equip_select_enhance");
    // Both refusals have the same form, and the text alone decides which popup appears: a plain
    // message for gold, the way to the payment for cash.
    for (const auto& [why, popup] : {std::pair("not_enough_gold", "simple"), {"not_enough_cash", "move_payment"}}) {
        const int before = count();
        spoil("game/equip/doUpgeadeAuto", "answer", 1, "<r><message type=\"3\">" + std::string(why) + "</message></r>");
        tap("btn_enforce_1");
        ASSERT_TRUE(untilShown(popup));
        backKey();
        seconds(3);
        // Exactly one more request: the series must end at the refusal instead of trying again
        // every few moments.
        EXPECT_EQ(count(), before + 1) << why;
        EXPECT_TRUE(canTap("btn_enforce_1")) << why;
    }
}

/// The player stops the automatic upgrades and sells the piece before the last answer arrives.
TEST_F(Forge, APieceThatHasJustBecomeBetterIsNotSold)
{
    // The sale is requested while the upgrade is still unanswered, so the client must wait for
    // `new_level` before it decides. With an unchanged level the piece may go, with a higher one
    // it must stay.
    const auto sellWhile = [this](int id, int new_level) {
        spoil("game/equip/doUpgeadeAuto", "answer", 1,
              "<r><equip><id>" + std::to_string(id) + "</id><level>" + std::to_string(new_level) +
                  "</level></equip></r>");
        EquipLogic::upgradeAuto(id, false, {});
        EquipLogic::sell(id);
        waitForCover();
    };
    sellWhile(silver_ingot, piece(silver_ingot).level);
    EXPECT_FALSE(EquipData::getEquip(silver_ingot)) << "the upgrade has failed, and the piece is still the same";

    // The level rises from 3 to 4, so the player would lose a piece better than the one they meant
    // to sell.
    sellWhile(titan_sword, piece(titan_sword).level + 1);
    EXPECT_TRUE(EquipData::getEquip(titan_sword));
    EXPECT_EQ(shown().back(), "simple") << "the player must learn why";
}

TEST_F(Forge, TabsListEquipmentByItsPlace)
{
    // Joins the levels of the first four cells, with a space after each. An empty cell adds only
    // its space, so one piece of level 6 gives "6" and four spaces.
    const auto listed = [] {
        std::string levels;
        for (int cell = 0; cell < 4; ++cell)
            levels += text("instEquipSrc.instPaze_0.instSlot_" + std::to_string(cell) + ".text_level") + " ";
        return levels;
    };
    const std::pair<const char*, const char*> tabs[] = {
        {"btn_tab_1", "6    "}, {"btn_tab_2", "4    "}, {"btn_tab_3", "    "}, {"btn_tab_0", "3 8 5 1 "}};
    // The tab with all pieces comes last, which also checks that the list fills again after an
    // empty one.
    for (const auto& [tab, levels] : tabs) {
        tap(tab);
        EXPECT_EQ(listed(), levels) << tab;
    }
}

/// A piece can be imbued from level 40. The tables must contain a price for each level.
TEST_F(Forge, EveryPieceCanReachTheLevelForImbuing)
{
    for (int id = 11; id <= 86; ++id) {
        const auto model = EquipData::getModel(id);
        if (!model || model->is_material) continue;
        EXPECT_GE(model->max_level, 40) << model->name;
        Equip piece;
        piece.equip_id = id;
        // Unlike the comparison of strength above, this loop includes the highest level, because
        // `costOf()` needs a row for a piece that can't rise any further, too.
        for (piece.level = 1; piece.level <= model->max_level; ++piece.level)
            ASSERT_TRUE(EquipData::getLevelModelByEquip(piece)) << model->name << " at level " << piece.level;
    }
}

TEST_F(Forge, CompleteSetIsStronger)
{
    constexpr int zeus = 111, golden_helm = 52, divine_helm = 62;
    // Turns the pieces 1001 to 1006 into the models 51 to 56, all at level 1. Place 2, for
    // example, makes 1002 a golden helm. The link between piece and hero is stored on both sides,
    // so both must be set.
    for (const std::string place : {"1", "2", "3", "4", "5", "6"}) {
        const std::string piece = "equip.100" + place;
        set(piece + ".hero_id=111");
        set(piece + ".equip_id=5" + place);
        set(piece + ".level=1");
        set("hero.111.equip" + place + "=100" + place);
    }
    // Exchanges only the helm, then makes the client load the player again, so that the power is
    // worked out from the new equipment.
    const auto powerWith = [&](int helm) {
        set("equip.1002.equip_id=" + std::to_string(helm));
        PlayerLogic::reqTimerReset();
        waitForCover();
        return HeroData::getHero(zeus)->power;
    };
    const int whole = powerWith(golden_helm);
    // This call leaves the divine helm on the hero, which breaks the set. That is the starting
    // point for the next step.
    EXPECT_GT(whole, powerWith(divine_helm)) << "the set must be stronger than a better helm";

    set("equip.1007.equip_id=" + std::to_string(golden_helm));
    // The spare golden helm is weaker by itself than the divine one. Choosing the best piece for
    // each slot separately would keep the divine helm and miss the set.
    HeroLogic::autoEquip(zeus);
    waitForCover();
    EXPECT_GE(HeroData::getHero(zeus)->power, whole) << "the best equipment must include the set";
}

TEST_F(Forge, EquipBestWeakensNeitherTowerNorSquad)
{
    constexpr int zeus = 111, worn_id = 1006, spare_id = 1007;
    constexpr int golden_brooch = 55, titan_brooch = 85, golden_boots = 56, divine_boots = 66;
    struct Piece {
        int model, level;
    };
    // `is_better` tells whether the spare must replace the worn piece. The second and third rows
    // hold the same two boots with their roles exchanged, and neither pair may be swapped: each
    // would gain in one respect and lose in another.
    const struct {
        const char* what;
        int slot;
        Piece worn, spare;
        bool is_better;
    } rows[] = {{"faster", 6, {golden_boots, 1}, {divine_boots, 1}, true},
                {"faster, but too weak for the squad", 6, {golden_boots, 50}, {divine_boots, 1}, false},
                {"healthier, but too slow for the tower", 6, {divine_boots, 1}, {golden_boots, 50}, false},
                {"sharper, but too short for the tower", 5, {golden_brooch, 9}, {titan_brooch, 1}, false}};
    // A `hero_id` of 0 means that nobody wears the piece.
    const auto setPiece = [](int id, int hero_id, Piece piece) {
        const std::string equip = "equip." + std::to_string(id);
        set(equip + ".hero_id=" + std::to_string(hero_id));
        set(equip + ".equip_id=" + std::to_string(piece.model));
        set(equip + ".level=" + std::to_string(piece.level));
    };
    for (const auto& [what, slot, worn, spare, is_better] : rows) {
        setPiece(worn_id, zeus, worn);
        setPiece(spare_id, 0, spare);
        // Both slots are written in each row, and the one not under test is emptied. In the last
        // row, slot 5 gets the piece 1006 and slot 6 gets 0, so nothing from the rows before
        // remains.
        for (const int each : {5, 6})
            set("hero.111.equip" + std::to_string(each) + "=" + std::to_string(each == slot ? worn_id : 0));
        HeroLogic::autoEquip(zeus);
        waitForCover();
        EXPECT_EQ(HeroData::getHero(zeus)->getEquip(slot), is_better ? spare_id : worn_id) << what;
    }
}

TEST_F(Forge, ImbuedPieceBringsMoreSilver)
{
    const auto win = [] {
        const int before = gold();
        // The same battle is fought both times, so the imbued sword is the only difference between
        // the two rewards.
        AttackLogic::fastAttack({Battle::Stage, 1, 1}, 1);
        EXPECT_TRUE(until([=] { return gold() > before; }));
        return gold() - before;
    };
    set("player.fast_attack=0");
    const int plain = win();
    set("equip.1004.imbue_id=11");
    set("equip.1004.imbue_value=50");
    // A value of 50 means half as much again. The division drops the fraction: 101 silver would
    // become 151.
    EXPECT_EQ(win(), plain + plain / 2);
}

/// The automatic enhancing shows no cover. So the player can leave the forge and begin a quick battle before the price
/// of the last step is known.
TEST_F(Forge, QuickBattleDoesntTellThePriceOfAnEarlierStep)
{
    const int before = gold();
    const auto holding = [](int silver) {
        return "<r><player><gold>" + std::to_string(silver) + "</gold></player></r>";
    };
    // With a purse of P, the step leaves P - 1000 and the battle then leaves P - 900. The battle
    // has brought 100. Measured from the purse at the start of the battle, it would seem to have
    // cost 900.
    spoil("game/equip/doUpgeadeAuto", "answer", 1, holding(before - 1000));
    spoil("game/defence/doFastAttack", "answer", 1, holding(before - 900));
    EquipLogic::upgradeAuto(silver_sword, false, {});
    int won = 0;
    AttackLogic::fastAttack({Battle::Stage, 1, 1}, 1, {}, [&](const BattleResult& result) { won = result.gold; });
    // Any result ends the waiting, even a wrong or negative one. The next line checks the amount.
    EXPECT_TRUE(until([&] { return won != 0; }));
    EXPECT_EQ(won, 100);
}

TEST_F(Forge, ImbuingShowsItsResultOnTheOpenPageOnly)
{
    raise(silver_sword, 211, 45);
    open(silver_cell, "btn_imbue");
    tap("btn_imbue");
    // The effect waits to be tapped. Until then, the page must keep the old text, so that it
    // doesn't give the result away.
    ASSERT_TRUE(until([] { return canTap("instFxSuccess"); }));
    EXPECT_EQ(text("text_imbue"), "None yet");
    tap("instFxSuccess");
    ASSERT_TRUE(untilShown("imbue_success"));
    EXPECT_EQ(text("text_new_imbue"), piece(silver_sword).getImbueBaseName());
    tap("btn_ok");
    EXPECT_EQ(text("text_imbue"), piece(silver_sword).getFullImbueStrSe());

    tap("btn_imbue");
    ASSERT_TRUE(until([] { return canTap("instFxSuccess"); }));
    // The popup is closed while the effect still waits. The result must not appear later over the
    // page below.
    backKey();
    seconds(3);
    EXPECT_EQ(shown().back(), "equip");
}

// Asks the server's code directly, with no client and no login, so it doesn't need the fixture.
// The tables have to be loaded before the answer is made.
TEST(ImbuedPowers, AreTranslated)
{
    Tables::load(file("tables"), file("../../src/game/data/constant/defence"), file("world"));
    World world("returning");
    world.set("equip.1003.level=45");
    const std::string answer = Actions::answer(world, "imbue/doImbue", {{"equip_id", "1003"}, {"locale", "de"}});
    // The effect's text is put together on the server, so it must follow the `locale` of the
    // request. Only its German ending is checked.
    EXPECT_THAT(answer, testing::HasSubstr(" in Kämpfen</imbue_effect>"));
}

} // namespace
