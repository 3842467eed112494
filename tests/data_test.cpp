// Tests of the client's data: how the server's answers change it, and the values that are computed from it.

#include <gmock/gmock.h>

#include "ClientTest.h"
#include "game/data/AttackData.h"
#include "game/data/Belongings.h"
#include "game/data/CReward.h"
#include "game/data/DungeonData.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/PlayerData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/PvpData.h"
#include "game/data/QuestData.h"
#include "game/data/RaidData.h"
#include "game/data/Value.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Quest.h"
#include "lib/RemainTimer.h"

using testing::ElementsAre;

namespace {

// Wraps the content in a single root, so that several sibling elements, or none at all, still
// parse as one document. Functions such as updateOne read their fields directly from this root,
// while the list functions look for a named child such as hero_list.
Element answer(const std::string& content)
{
    return Element::parse("<response>" + content + "</response>").root;
}

/// Three heroes, a potion and three pieces of equipment.
constexpr const char* tables = R"(
  <hero_model_list>
    <hero_model><id>1</id><name>Ares</name><type>Mortal</type><grade>4</grade><base_atk>100</base_atk><base_range>150</base_range>
      <diff_atk>2.5</diff_atk><diff_range>0.5</diff_range><base_hp>800</base_hp></hero_model>
    <hero_model><id>2</id><name>Eos</name><type>Heaven</type><grade>2</grade><base_atk>60</base_atk></hero_model>
    <hero_model><id>105</id><name>Nyx</name><type>Dark</type><grade>5</grade><base_atk>90</base_atk></hero_model>
  </hero_model_list>
  <item_model_list>
    <item_model><id>7</id><name>Potion</name><key>ApPotion</key><type>Item</type><shop_type>2</shop_type><friend_shop>1</friend_shop></item_model>
  </item_model_list>
  <equip_model_list>
    <equip_model><id>21</id><name>Sword</name><equip_type>Weapon</equip_type><use_type>1010</use_type><grade>3</grade><base_atk>45</base_atk><diff_atk>2.5</diff_atk></equip_model>
    <equip_model><id>22</id><name>Shoes</name><equip_type>Shoes</equip_type><use_type>1111</use_type><grade>3</grade><base_atk>100</base_atk></equip_model>
    <equip_model><id>23</id><name>Clip</name><equip_type>Clip</equip_type><use_type>1111</use_type><grade>3</grade><is_god>1</is_god></equip_model>
  </equip_model_list>)";

// Each test starts with the tables above, no heroes, items or equipment, and player 9 at level 10.
// The ids 998 and 999 are absent from the tables, so tests use them for things that the client
// doesn't know.
class Data : public ClientTest {
protected:
    Data()
    {
        // The models must come before the lists, because a record whose id isn't in the tables is
        // logged as unknown.
        const Element models = answer(tables);
        HeroData::initModel(models);
        ItemData::initModel(models);
        EquipData::initModel(models);
        // The data classes are used through static calls, so their records don't belong to the
        // fixture object. Empty lists make sure that a test owns nothing at its start.
        HeroData::initList(answer(""));
        ItemData::initList(answer(""));
        EquipData::initList(answer(""));
        GameData::updatePlayer(answer("<player><id>9</id><level>10</level></player>"));
        // logged() returns the collected lines and empties the log. Calling it here drops the
        // messages of the setup, so a test that checks the log sees its own.
        logged();
    }
};

TEST_F(Data, HeroStatsGrowExactly)
{
    // The expected attack fits (base + (level - 1) * diff) * (1 + 0.15 * enhance), cut to an
    // integer. Level 5 with 2 enhancements: (100 + 4 * 2.5) * 1.3 = 143. Level 11 with 5: 125 *
    // 1.75 = 218.75, so 218. In double arithmetic 100 * 1.15 lies just below 115, which is why 114
    // is expected.
    struct Case {
        int level, enhance, attack, range;
    };
    for (const Case& hero : {Case{1, 0, 100, 150}, Case{1, 1, 114, 150}, Case{1, 2, 130, 150}, Case{5, 2, 143, 152},
                             Case{11, 5, 218, 155}}) {
        // The same hero is updated for all cases, so stats that were kept from an earlier level or
        // enhancement would make a later case fail.
        HeroData::updateOne(answer("<hero_id>1</hero_id><level>" + std::to_string(hero.level) + "</level><enhance>" +
                                   std::to_string(hero.enhance) + "</enhance>"));
        EXPECT_EQ(HeroData::getAtk(1), hero.attack) << "level " << hero.level << ", enhanced " << hero.enhance;
        EXPECT_EQ(HeroData::getRange(1), hero.range) << "enhancements don't change the range";
    }
    EXPECT_EQ(HeroData::getAtk(2), 60) << "a hero that isn't owned has the base value";
    // An id without a model gives 0 and must not fail.
    EXPECT_EQ(HeroData::getAtk(999), 0);
}

TEST_F(Data, BooksBringMoreAtAHigherLevel)
{
    // The values of next_exp are totals, not amounts per level: level 1 ends at 250 and level 2 at
    // 900. What a book brings depends on the level that the hero has reached when that book is
    // used.
    HeroData::initLevelModel(answer("<hero_level_model_list>"
                                    "<hero_level_model><level>1</level><next_exp>250</next_exp></hero_level_model>"
                                    "<hero_level_model><level>2</level><next_exp>900</next_exp><book_exp>400</book_exp>"
                                    "</hero_level_model>"
                                    "<hero_level_model><level>3</level><next_exp>2000</next_exp></hero_level_model>"
                                    "</hero_level_model_list>"));
    HeroData::updateOne(answer("<hero_id>1</hero_id><level>1</level><exp>0</exp>"));
    const Hero& hero = *HeroData::getHero(1);
    EXPECT_EQ(HeroData::expOfBooks(hero, 2), 200) << "a book brings 100 unless the table says otherwise";
    // Three books bring 300, which passes 250 and reaches level 2. The fourth then brings 400, so
    // the sum is 700.
    EXPECT_EQ(HeroData::expOfBooks(hero, 4), 700);
    // After 700 the fifth book brings 400 more. 1100 passes 900 and reaches level 3, the last one
    // in the table, so the remaining books add nothing. The huge count also demands that the
    // calculation ends early and doesn't overflow.
    EXPECT_EQ(HeroData::expOfBooks(hero, 2'000'000'000), 1100) << "the highest level is the limit";
    HeroData::updateOne(answer("<hero_id>1</hero_id><level>1</level><exp>50</exp>"));
    // From 50, two books lead to exactly 250, which already counts as level 2. The third book
    // therefore brings 400: 100 + 100 + 400 = 600.
    EXPECT_EQ(HeroData::expOfBooks(hero, 3), 600) << "the second book ends the level exactly";
}

TEST_F(Data, EquipmentEvolves)
{
    // An evolution adds a tenth of the attack, and the result is cut: 100 * 1.3 = 130 for model 22
    // at +3. For model 21 at +4, 45 * 1.4 falls just below 63 in double arithmetic, hence 62.
    struct Case {
        int model, evolution, attack;
    };
    for (const Case& piece : {Case{21, 0, 45}, Case{21, 4, 62}, Case{22, 3, 130}, Case{22, 10, 200}, Case{999, 3, 0}}) {
        // Piece 5 changes its model from case to case. The last case must therefore give 0 for the
        // unknown model 999 and not the attack of the model before it.
        EquipData::updateOne(answer("<id>5</id><level>1</level><equip_id>" + std::to_string(piece.model) +
                                    "</equip_id><enhance_level>" + std::to_string(piece.evolution) +
                                    "</enhance_level>"));
        EXPECT_EQ(EquipData::getAtk(5), piece.attack) << piece.model << " +" << piece.evolution;
    }
    // Level 6 gives 45 + 5 * 2.5 = 57.5, and 57.5 * 1.4 = 80.5 is cut to 80. Cutting 57.5 to 57
    // first would lead to 79.
    EquipData::updateOne(answer("<id>5</id><level>6</level><equip_id>21</equip_id><enhance_level>4</enhance_level>"));
    EXPECT_EQ(EquipData::getAtk(5), 80) << "rounded down only once: 57.5 * 1.4";
}

TEST_F(Data, UnknownThingsAreSortedLast)
{
    // The unknown hero has the highest level and comes first in the answer. Neither a plain sort
    // by level nor the original order would put it last.
    HeroData::initList(
        answer("<hero_list><hero><hero_id>999</hero_id><level>60</level></hero><hero><hero_id>2</hero_id></hero>"
               "<hero><hero_id>1</hero_id></hero></hero_list>"));
    for (const int mode : {0, 1, 2, 3, 7}) {
        const auto heroes = HeroData::getHeroListWithSort(mode);
        ASSERT_EQ(heroes.size(), 3u);
        EXPECT_EQ(heroes.back()->hero_id, 999) << "order " << mode;
    }

    // The ids run against the expected order, so a list that is merely sorted by id or left in the
    // order of the answer fails.
    EquipData::initList(answer(
        "<equip_list><equip><id>1</id><equip_id>999</equip_id></equip><equip><id>2</id><equip_id>22</equip_id></equip>"
        "<equip><id>3</id><equip_id>21</equip_id></equip><equip><id>4</id><equip_id>23</equip_id></equip></"
        "equip_list>"));
    std::vector<int> order;
    for (const auto& piece : EquipData::getUnequipedList()) order.push_back(piece->id);
    EXPECT_THAT(order, ElementsAre(4, 3, 2, 1)) << "pieces of the gods, weapons, shoes, unknown ones";
}

TEST_F(Data, UpdatesChangeTheRecordsThatScreensHold)
{
    HeroData::initList(answer("<hero_list><hero><hero_id>1</hero_id><level>3</level></hero></hero_list>"));
    const auto held = HeroData::getHero(1);
    // The update must write into the existing record. If it put a new one in its place, a screen
    // that holds the old pointer would go on showing level 3.
    HeroData::updateOne(answer("<hero_id>1</hero_id><level>4</level>"));
    EXPECT_EQ(held->level, 4);

    EXPECT_FALSE(HeroData::deleteOne(answer("<hero_id>2</hero_id>"))) << "this hero was never owned";
    // Deleting takes the hero out of the list but must not destroy or clear the record while
    // somebody holds it. That is why the level is read again through the held pointer below.
    HeroData::deleteOne(answer("<hero_id>1</hero_id>"));
    EXPECT_EQ(HeroData::getHero(1), nullptr);
    EXPECT_EQ(held->level, 4) << "a screen may still hold a deleted record";
}

TEST_F(Data, ModulesGetCopiesOfHeroModels)
{
    // This hero is filled from an answer without being added to HeroData, so a record must work
    // outside the list too.
    Hero passing;
    passing.setData(answer("<hero_id>1</hero_id><train_remain>60</train_remain>"));
    EXPECT_EQ(passing.train_remain, 60);

    HeroData::initList(answer("<hero_list><hero><hero_id>1</hero_id><level>3</level></hero></hero_list>"));
    // The lent model carries the level of the owned hero in hero_level. Writing that level into
    // the shared table instead would change the model for all its users, so the table's own entry
    // must still have 0.
    const auto lent = HeroData::getCQHeroModelList();
    ASSERT_EQ(lent.size(), 1u);
    EXPECT_EQ(lent[0]->hero_level, 3);
    EXPECT_EQ(HeroData::getModel(1)->hero_level, 0) << "modules must get copies";
}

/// The player pays one potion and wins another. The reward must be one potion, although the player doesn't have more
/// potions than before.
TEST_F(Data, PaymentIsAppliedBeforeTheReward)
{
    // The rewarded element stands first in the answer but must be applied last. The payment takes
    // the count from 5 to 4, then the reward takes it from 4 to 5. In the order of the text the
    // client would end with 4 potions. The size of the reward is count - org_count = 5 - 4 = 1,
    // independent of what the client had before.
    const Gains gains = GameData::update(
        answer("<player><level>11</level><org_level>10</org_level><cash>30</cash></player>"
               "<rewarded><item_list><item><item_id>7</item_id><count>5</count><org_count>4</org_count></item></"
               "item_list></rewarded>"
               "<item_list><item><item_id>7</item_id><count>4</count><org_count>5</org_count></item></item_list>"));
    EXPECT_EQ(countOf(*gains.reward->first()), 1);
    EXPECT_EQ(ItemData::getItem(7)->count, 5);
    EXPECT_EQ(gains.level, 11);
    // A level is reported by the update that brings it. This answer has no player element, so the
    // result must be 0 and not 11 again.
    EXPECT_EQ(GameData::update(answer("<item><item_id>7</item_id></item>")).level, 0)
        << "this level was reported before";
    EXPECT_EQ(countOf(*gains.reward->first()), 1) << "a message may still show the reward";
}

/// If an answer lacks an element, the client keeps the old data, unless `UpdateOptions::replaces` names the element.
TEST_F(Data, UpdateOptionsReplaceRemoveOrFilterRecords)
{
    // The empty answer stands for one that lacks the element: the first time the old event stays,
    // the second time replaces makes the absence count as its end.
    const Element event = answer("<player_gacha><id>3</id></player_gacha>"), none = answer("");
    GameData::update(event);
    GameData::update(none);
    EXPECT_NE(GameData::player_gacha, nullptr);
    GameData::update(none, {.replaces = {"player_gacha"}});
    EXPECT_EQ(GameData::player_gacha, nullptr) << "the event has ended";

    // The second row has no hero_id. Without a key it can't be matched to a record, so it must be
    // left out while the valid row beside it is still accepted.
    const Element heroes =
        answer("<hero_list><hero><hero_id>1</hero_id></hero><hero><level>80</level></hero></hero_list>");
    // With only, elements that aren't named are skipped, although the answer contains them.
    GameData::update(heroes, {.only = {"player"}});
    EXPECT_TRUE(HeroData::getHeroList().empty()) << "the towers of a battle aren't the player's heroes";
    GameData::update(heroes);
    EXPECT_EQ(HeroData::getHeroList().size(), 1u) << "a row without its key must be refused";
    EXPECT_TRUE(hasLogged("refused without hero_id"));
    // Here the same list names what to delete: hero 1, which the update before has added, must
    // disappear.
    GameData::update(heroes, {.removes = {"hero_list"}});
    EXPECT_TRUE(HeroData::getHeroList().empty());
    // A misspelt element name is an error in the calling code. It throws, because otherwise the
    // old data would silently stay.
    EXPECT_THROW(GameData::update(none, {.replaces = {"player_gatcha"}}), std::logic_error);
}

TEST_F(Data, MissingFieldsOfThePlayerBecomeZero)
{
    // The rank is set by hand, since the player element doesn't carry it. This shows that an
    // update resets just the fields that belong to its element.
    GameData::player->rank = 12;
    GameData::updatePlayer(answer("<player><id>9</id><gold>500</gold><org_gold>200</org_gold></player>"));
    // getGold returns the difference between gold and org_gold, 500 - 200 = 300, and not the
    // total.
    EXPECT_EQ(GameData::player->getGold(), 300);
    GameData::updatePlayer(answer("<player><id>9</id></player>"));
    EXPECT_EQ(GameData::player->gold, 0) << "fields that the element lacks become 0";
    EXPECT_EQ(GameData::player->rank, 12) << "fields of other elements stay";

    struct Case {
        int vip;
        const char* taken;
        bool waits;
    };
    // Each character of vip_reward is the flag of one VIP level, and 1 means taken. At level 3,
    // "110" leaves the third reward waiting. At level 0 no level has been reached, so the zeros
    // mean nothing.
    for (const Case& vip : {Case{3, "110", true}, Case{3, "111", false}, Case{0, "000", false}}) {
        GameData::updatePlayer(answer("<player><vip>" + std::to_string(vip.vip) + "</vip><vip_reward>" + vip.taken +
                                      "</vip_reward></player>"));
        EXPECT_EQ(GameData::player->chkEnableVipIcon(), vip.waits) << vip.vip << " " << vip.taken;
    }
}

TEST_F(Data, FaultyValuesAreLoggedOnce)
{
    // Three bad levels are read in this test, one here and two below, but the log has one line for
    // hero/level. Unknown ids are logged once per id: 998 and 999 have a line each, although 999
    // arrives twice.
    HeroData::initList(answer("<hero_list><hero><hero_id>998</hero_id><level>seven</level></hero></hero_list>"));
    const Element hired = answer("<hero><hero_id>999</hero_id><level>eight</level></hero>");
    for (int i = 0; i < 2; ++i) GameData::update(hired);
    GameData::update(answer("<raid><id>?</id></raid>"), {.replaces = {"raid"}});
    EXPECT_THAT(logged(), ElementsAre("w\t[answer]\thero/level isn't a number",
                                      "w\t[store]\tnot in the tables:\thero\thero_id\t998",
                                      "w\t[store]\tnot in the tables:\thero\thero_id\t999",
                                      "w\t[answer]\traid/id isn't a number"));
}

TEST_F(Data, CountdownsAskTheServerWhenTheyEnd)
{
    GameData::updatePlayer(
        answer("<player><ap_update_remain>3</ap_update_remain><bp_update_remain>60</bp_update_remain></player>"));
    seconds(2);
    EXPECT_FALSE(hasLogged("player/PlayerInfo"));
    // Four seconds have now passed, more than the 3 of ap_update_remain and far less than the 60
    // of bp_update_remain, so the request comes from the first countdown.
    seconds(2);
    EXPECT_TRUE(hasLogged("player/PlayerInfo"));

    logged();
    // The empty element sets both countdowns to 0. Waiting 70 seconds also covers the 60 that the
    // second one had, so a countdown that went on running would show up as a request.
    GameData::updatePlayer(answer("<player/>"));
    seconds(70);
    EXPECT_FALSE(hasLogged("request")) << "a countdown that is set to 0 must not ask the server";

    // Two heroes train at the same time. The later, shorter training must not replace the
    // countdown of the first, and 6 seconds are enough for both to end.
    HeroData::updateOne(answer("<hero_id>2</hero_id><train_remain>5</train_remain>"));
    HeroData::updateOne(answer("<hero_id>1</hero_id><train_remain>2</train_remain>"));
    seconds(6);
    for (const int hero : {1, 2})
        EXPECT_EQ(HeroData::getHero(hero)->train_remain, 0) << "trainings count down between the answers";
}

TEST_F(Data, ReplacedRecordsStopTheirCountdowns)
{
    const char* members = "<player_guild/><member_list><player_guild><player_id>3</player_id><gift_remain>2</"
                          "gift_remain></player_guild></member_list>";
    // Five equal lists arrive in a row, each with a countdown of 2 seconds. If the replaced
    // records kept theirs, five requests would follow instead of one.
    for (int i = 0; i < 5; ++i) GuildData::updaterGuild(answer(members));
    logged();
    seconds(4);
    const auto lines = logged();
    EXPECT_EQ(
        std::count_if(lines.begin(), lines.end(), [](const auto& line) { return line.ends_with("\tguild/GuildMain"); }),
        1)
        << "only the latest list may ask the server";
}

TEST_F(Data, PlayerScopedVariablesCanBeResetByTheirCallbacks)
{
    static RemainTimer countdown;
    static std::string tab = "Entire";
    // The object must be created while tab still has its initial value, because that is what
    // forget restores. It also refers to the two variables, so they are declared before it and are
    // static like it.
    static const PlayerScoped of_player(countdown, tab);
    int told = 0;
    tab = "Guild";
    // The callback that resets everything runs from the very countdown whose callbacks it removes.
    // The countdown must survive this, and the callback registered after it must no longer run.
    countdown.complete.register_(PlayerScoped::forget);
    countdown.register_([&] { ++told; });
    countdown.setCount(1);
    seconds(2);
    EXPECT_EQ(tab, "Entire");
    EXPECT_EQ(told, 0) << "the callbacks of the former player must be gone";
}

TEST_F(Data, RemovedEventSendsNoRequest)
{
    AttackData::updateEventDedenseList(
        answer("<event_defense_list><event_defense><id>1</id><event_remain>2</event_remain></event_defense>"
               "</event_defense_list>"));
    // Simulates an open screen, which still uses the event after an answer has removed it from the client's data.
    const auto shown = AttackData::event_defense_list.front();
    // When this function is called directly, an answer without the list empties it.
    // GameData::update, in contrast, keeps the old data unless told otherwise.
    AttackData::updateEventDedenseList(answer(""));
    logged();
    seconds(3);
    EXPECT_FALSE(hasLogged("event/EventInfo"));
}

TEST_F(Data, RewardCodes)
{
    // A code consists of entries like i7*3: a letter, an id and a number. For a hero the number is
    // the enhancement, so h105*2 is one hero at +2 and not two heroes.
    struct Case {
        const char *code, *plain, *quest;
    };
    // The entries of a reward have different classes. The cast that fits adds its text and the
    // others give null, so the text follows the order of the list. The number of an equipment
    // entry isn't part of the text.
    const auto describe = [](const CReward& rewards) {
        std::string text;
        for (const auto& entry : rewards.reward_list) {
            if (const auto* item = dynamic_cast<Item*>(entry.get()))
                text += "item " + std::to_string(item->item_id) + "x" + std::to_string(item->count) + " ";
            if (const auto* piece = dynamic_cast<Equip*>(entry.get()))
                text += "equip " + std::to_string(piece->equip_id) + " ";
            if (const auto* hero = dynamic_cast<Hero*>(entry.get()))
                text += "hero " + std::to_string(hero->hero_id) + "+" + std::to_string(hero->enhance) + " ";
            if (const auto* amount = dynamic_cast<RewardResource*>(entry.get()))
                text += "kind " + std::to_string(amount->type) + "x" + std::to_string(amount->amount) + " ";
        }
        return text;
    };
    for (const Case& reward :
         {Case{"i7*3 e21*1 h105*2", "item 7x3 equip 21 hero 105+2 ", "item 7x3 equip 21 hero 105+2 "},
          Case{"i7*3  e21*1", "item 7x3 equip 21 ", "item 7x3 equip 21 "},
          Case{"g0*500 x0*30 m0*2 $0*3 v0*4", "", "kind 1x500 kind 2x30 kind 3x2 kind 4x3 kind 5x4 "},
          Case{"q1*1 i7*1", "item 7x1 ", "item 7x1 "}, Case{"", "", ""}}) {
        CReward plain;
        // Both classes read the same code, so that differences between them show up side by side.
        CRewardQuest quest;
        plain.MakeDataWithCode(reward.code);
        quest.MakeDataWithCode(reward.code);
        EXPECT_EQ(describe(plain), reward.plain) << reward.code;
        EXPECT_EQ(describe(quest), reward.quest) << reward.code;
    }

    // The hero arrives inside the rewarded element alone. It must be added to the owned heroes as
    // well as listed among the gains.
    const Gains gains = GameData::update(
        answer("<rewarded><equip_list><equip><id>1</id><equip_id>21</equip_id></equip></equip_list>"
               "<hero_list><hero><hero_id>105</hero_id></hero></hero_list><gold>1000</gold></rewarded>"));
    EXPECT_EQ(describe(*gains.all()), "equip 21 hero 105+0 kind 1x1000 ");
    EXPECT_NE(HeroData::getHero(105), nullptr) << "a rewarded hero is owned at once";
}

/// The player wins five potions. A card shows two of them, so the message after the card must show the other three.
TEST_F(Data, ACardTakesOnlyItsPartFromTheReward)
{
    // The reward is 7 - 2 = 5 potions. Taking away the 2 of the card leaves 3, and taking away all
    // 5 leaves no entry, not one with the count 0.
    const Gains gains = GameData::update(answer("<rewarded><item_list><item><item_id>7</item_id><count>7</count>"
                                                "<org_count>2</org_count></item></item_list></rewarded>"));
    CReward card;
    card.MakeDataWithCode("i7*2");
    EXPECT_EQ(inWords(*gains.all()->without(*card.first())), "Potion x3");
    // A second call replaces the content. If it appended, first() would still give the two
    // potions.
    card.MakeDataWithCode("i7*5");
    EXPECT_EQ(inWords(*gains.all()->without(*card.first())), "");
}

/// If an answer is lost, the client finds out what it has brought by comparing what the player owns.
TEST_F(Data, EqualPiecesAreShownOneByOneAfterALostAnswer)
{
    // The snapshot must be taken before the update, since the gains are the difference between two
    // snapshots. The answer has no rewarded element, so nothing else tells what was won. Equipment
    // is compared piece by piece, which gives two swords, while items are compared by count.
    const Belongings before = Belongings::now();
    GameData::update(answer("<equip_list><equip><id>1</id><equip_id>21</equip_id></equip>"
                            "<equip><id>2</id><equip_id>21</equip_id></equip></equip_list>"
                            "<item><item_id>7</item_id><count>2</count></item>"));
    EXPECT_EQ(inWords(*Belongings::now().gainsSince(before).all()), "Sword, Sword, Potion x2");
}

TEST_F(Data, SectionProgress)
{
    // Each character holds the stars of one stage. "3332100000" has five stages with stars and 3 +
    // 3 + 3 + 2 + 1 = 12 stars. Twenty threes give 30 in the first ten stages and 60 in all. A
    // character that isn't a digit, as in "30x", adds nothing.
    struct Case {
        std::string stars;
        int cleared, first_ten, all;
    };
    for (const Case& section : {Case{"3332100000", 5, 12, 12}, Case{std::string(20, '3'), 20, 30, 60},
                                Case{"", 0, 0, 0}, Case{"30x", 1, 3, 3}}) {
        AttackData::initSection(answer("<section_list><section><section_id>3</section_id><stage_reward>" +
                                       section.stars + "</stage_reward></section></section_list>"));
        const auto record = AttackData::getSection(3);
        EXPECT_EQ(record->getLastStageIdx(), section.cleared) << section.stars;
        // Despite its name, chkAbleElite returns a number: the stars of the first ten stages.
        EXPECT_EQ(record->chkAbleElite(), section.first_ten) << section.stars;
        EXPECT_EQ(record->getCurStar(), section.all) << section.stars;
    }
    // The last flag that is set decides, not the number of flags: "101" opens stage 4 just as
    // "111" does, although the second flag is missing.
    for (const auto& [progress, open] :
         std::map<std::string, int>{{"000", 1}, {"100", 2}, {"110", 3}, {"111", 4}, {"101", 4}}) {
        AttackData::updateSection(
            answer("<section_id>3</section_id><ah_progress>" + progress + "</ah_progress><sub_type>1212</sub_type>"));
        EXPECT_EQ(AttackData::getSection(3)->lastAhIdx(), open) << progress;
    }
    // The four digits of sub_type become one number each, and the places up to eight are filled
    // with 0.
    EXPECT_THAT(AttackData::getSection(3)->types, ElementsAre(1, 2, 1, 2, 0, 0, 0, 0));
}

TEST_F(Data, DungeonPower)
{
    // The rate is 100 minus the penalty in percent, and it must be rounded, not cut: (1 - 0.8) *
    // 100 is slightly less than 20 in double arithmetic and would become 19.
    for (const auto& [penalty, rate] :
         std::map<std::string, int>{{"0.15", 85}, {"0.8", 20}, {"0.34", 66}, {"0", 100}}) {
        DungeonData::updateDungeonOne(
            answer("<dungeon><category>1</category><level>4</level><penalty>" + penalty + "</penalty></dungeon>"));
        // The level comes first and the category second. Both are plain numbers, so the compiler
        // won't notice if they are swapped.
        EXPECT_EQ(DungeonData::getDungeon(4, 1)->getCurPowerRate(), rate) << penalty;
    }
}

TEST_F(Data, RaidStatus)
{
    struct Case {
        const char* raid;
        Raid::Status status;
    };
    // While an event exists, its hit points decide between Running and Succeeded. Without one, the
    // time to the next raid decides: 7199 seconds already count as Preparing, 9000 don't.
    for (const Case& raid :
         {Case{"<event><type>boss</type><hp>500</hp><max_hp>1000</max_hp></event>", Raid::Running},
          Case{"<event><type>boss</type><hp>0</hp><max_hp>1000</max_hp></event>", Raid::Succeeded},
          Case{"<event><type>none</type></event><next><type>boss</type><remain>7199</remain></next>", Raid::Preparing},
          Case{"<event><type>none</type></event><next><type>boss</type><remain>9000</remain></next>", Raid::Idle}}) {
        RaidData::updateRaid(answer("<raid><id>1</id>" + std::string(raid.raid) + "</raid>"));
        EXPECT_EQ(RaidData::getStatus(), raid.status) << raid.raid;
    }
    // One hit point of a million is 0.0001 percent but must be shown as 1, so that a living boss
    // doesn't appear to be defeated. Only 0 hit points give 0.
    for (const auto& [hp, percent] : std::map<std::string, int>{{"1", 1}, {"0", 0}, {"500000", 50}}) {
        RaidData::updateRaid(
            answer("<raid><event><type>boss</type><hp>" + hp + "</hp><max_hp>1000000</max_hp></event></raid>"));
        EXPECT_EQ(RaidData::getBossHp(), percent) << hp;
    }
    RaidData::updateRaidPlayer(answer("<raid_player><point>5000000000</point></raid_player>"));
    EXPECT_EQ(RaidData::player_raid.point, 5'000'000'000) << "points may exceed 32 bits";
    RaidData::updateRaid(answer("<raid><id>1</id><event><type>boss</type><hp>3000000000</hp>"
                                "<max_hp>6000000000</max_hp></event></raid>"));
    EXPECT_EQ(RaidData::getBossHp(), 50) << "hit points may exceed 32 bits";
    // The boss still had half its hit points, so Idle shows that an answer without a raid clears
    // the old one.
    RaidData::updateRaid(answer(""));
    EXPECT_EQ(RaidData::getStatus(), Raid::Idle);
}

TEST_F(Data, QuestsRequestTheirNextStep)
{
    // Builds a quest with qcode 55 whose seq and condition can vary. A condition sits in numbered
    // fields, and the tests use both places, cond1 and cond2.
    const auto quest = [](const std::string& condition, const std::string& seq = "7") {
        return answer("<quest><qseq>4</qseq><group_id>2</group_id><seq>" + seq +
                      "</seq><qcode>55</qcode><seq_state>3</seq_state>" + condition + "</quest>");
    };
    const std::string level =
        "<cond2>PlayerLevelReach</cond2><cond_type2>Reach</cond_type2><max_count2>11</max_count2>";
    QuestData::reload(quest(level, "6"));
    EXPECT_FALSE(hasLogged("quest/")) << "the player has level 10";
    // No quest is part of this answer. The change of the player's level alone must make the client
    // check the open conditions again.
    GameData::update(answer("<player><level>11</level></player>"));
    EXPECT_TRUE(hasLogged("quest/doCheckReach")) << "the player has reached level 11";
    logged();
    // This quest has another seq than the one before, so it is a new step, and its condition is
    // already met. It must be checked at once, because no further change of level may follow.
    QuestData::reload(quest(level));
    EXPECT_TRUE(hasLogged("quest/doCheckReach")) << "the player already has the level when the quest begins";

    logged();
    QuestData::reload(
        quest("<cond1>GachaCount</cond1><cond_type1>Count</cond_type1><count1>1</count1><max_count1>3</max_count1>"));
    EXPECT_FALSE(hasLogged("quest/"));
    // progress returns the qcode of the quests that wait for this kind of event, here 55, and not
    // their qseq or seq.
    EXPECT_THAT(QuestData::progress("GachaCount"), ElementsAre(55));
    EXPECT_THAT(QuestData::progress("HeroTrainCount"), ElementsAre());
    EXPECT_EQ(QuestData::quest_list.front()->getProgressStr(), "(1/3)");

    // Now 3 of 3 are reached, so the client asks with doCheckReady. Conditions of the type Reach
    // use doCheckReach instead.
    QuestData::progressUpdate(
        quest("<cond1>GachaCount</cond1><cond_type1>Count</cond_type1><count1>3</count1><max_count1>3</max_count1>"));
    EXPECT_TRUE(hasLogged("quest/doCheckReady"));
}

TEST_F(Data, Mailbox)
{
    // Passes a list of mails to the client and returns the ids in the order in which they would be
    // shown, which is from the highest to the lowest.
    const auto list = [](std::initializer_list<int> ids) {
        std::string mails;
        for (const int id : ids) mails += "<mail><id>" + std::to_string(id) + "</id></mail>";
        MailData::updateList(answer("<mail_list>" + mails + "</mail_list>"));
        std::vector<int> shown;
        for (const auto& mail : MailData::getMailList()) shown.push_back(mail->id);
        return shown;
    };
    EXPECT_THAT(list({7, 12, 9}), ElementsAre(12, 9, 7));
    EXPECT_THAT(list({5}), ElementsAre(5));
    // The second list has replaced the first, but last_mail keeps the highest id seen so far and
    // doesn't fall back to 5.
    EXPECT_EQ(MailData::last_mail, 12);
}

/// The server sends only battles that the client doesn't know yet. The client must keep the older ones. Two requests on
/// their way at the same time bring the same battle.
TEST_F(Data, ArenaRecordsAddUp)
{
    // Battle 9 arrives twice and must be stored once, which leaves 4, 9 and 7. Since 7 arrives
    // after 9, the last id must be the highest one and not the latest to arrive.
    for (const char* id : {"4", "9", "9", "7"})
        PvpData::updateBattleLogList(
            answer("<battle_log_list><battle_log><id>" + std::string(id) + "</id></battle_log></battle_log_list>"));
    EXPECT_EQ(PvpData::battle_log_list.size(), 3u);
    EXPECT_EQ(PvpData::last_battle_log_id, 9);
}

TEST_F(Data, ServerValuesHaveTypes)
{
    // A value can be read only as the type that its row declares. Asking for an int gives 0 for
    // the float 2.5 and also for the string "10", because nothing is converted.
    Value::init(answer("<v_list><v><key>a</key><type>float</type><value>2.5</value></v><v><key>b</key><type>int</"
                       "type><value>7.9</value></v>"
                       "<v><key>c</key><type>string</type><value>10</value></v><v><key>b</key><type>int</"
                       "type><value>8</value></v></v_list>"));
    EXPECT_EQ(Value::getNumber("a"), 2.5);
    EXPECT_EQ(Value::getInt("a"), 0) << "the value is a float";
    EXPECT_EQ(Value::getInt("b"), 8) << "the later row wins";
    EXPECT_EQ(Value::getInt("c"), 0);
    EXPECT_EQ(Value::getString("c"), "10");
    EXPECT_EQ(Value::getString("nothing"), "");
    EXPECT_TRUE(hasLogged("nothing")) << "a misspelt name must not be silent";
}

TEST_F(Data, SlotsOpenWithThePlayersLevel)
{
    // Each row tells how many slots its level adds, and a missing field adds none. The rows are
    // out of order on purpose, so they have to be put in order of level before the slots are
    // counted.
    PlayerData::initLevelModel(answer(
        "<player_level_model_list><player_level_model><level>20</level><rune_slot>1</rune_slot><squad_slot>1</"
        "squad_slot></player_level_model>"
        "<player_level_model><level>1</level><rune_slot>2</rune_slot><squad_slot>4</squad_slot></player_level_model>"
        "<player_level_model><level>10</level><rune_slot>1</rune_slot></player_level_model></"
        "player_level_model_list>"));
    std::vector<int> runes, squads;
    for (int slot = 1; slot <= 6; ++slot) {
        runes.push_back(PlayerData::getRuneSlotUnlockLevel(slot));
        squads.push_back(PlayerData::getSquadSlotUnlockLevel(slot));
    }
    // Level 1 brings two rune slots, level 10 the third and level 20 the fourth. Squads get four
    // at level 1 and the fifth at level 20. Slots that no level opens give -1.
    EXPECT_THAT(runes, ElementsAre(1, 1, 10, 20, -1, -1));
    EXPECT_THAT(squads, ElementsAre(1, 1, 1, 1, 20, -1));
}

} // namespace
