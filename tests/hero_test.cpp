// The pages for the player's heroes.

#include <gmock/gmock.h>

#include <algorithm>
#include <map>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/AttackData.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Pvp.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/sub/HeroPage.h"
#include "game/display/page/sub/HeroRebirthPage.h"
#include "game/display/popup/main/HeroRebirthSuccessPopup.h"
#include "game/display/wordsOn.h"
#include "game/logic/AttackLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/PvpLogic.h"
#include "lib/Xml.h"
#include "platform/Http.h"

namespace {

using testing::HasSubstr;

// The ids of heroes used by several tests below. The XML answers in two tests spell out 111, so
// those strings must change together with zeus.
constexpr int zeus = 111, hades = 211, artemis = 309, arthur = 411;

/// The hero page of a player with twelve heroes. Zeus, Hades, Artemis and King Arthur are placed as towers, and are
/// also in the arena squad. Zeus, Hades and King Arthur wear equipment.
class Heroes : public OnlineTest {
protected:
    // Googletest constructs the fixture anew for each test, so each one begins logged in and on
    // the hero page, whatever an earlier test has dismissed.
    Heroes()
    {
        login();
        GameView::loadPage("hero");
    }

    // Both numbers in the path count from 0: cell(1) is the second slot on the first page of the
    // list.
    static std::string cell(int index) { return "instSlotBundle.instPaze_0.instSlot_" + std::to_string(index); }
    // The name in the slot of the currently selected hero. It is empty if the player has no
    // heroes.
    static std::string chosen() { return text("instSlotHeroCur.text_name"); }

    // std::stoi stops at the first character that isn't a digit, so "11/80" gives 11. It throws if
    // the text doesn't begin with a number.
    static int countOf(const std::string& page_text) { return std::stoi(page_text); }

    /// Returns all contradictions in the client's data, such as equipment worn by two heroes, or a dismissed hero who
    /// is still in the arena squad.
    static std::string contradictions()
    {
        // Problems are appended instead of ending the search, so a failed test prints them
        // together. An empty string means that the data agree.
        std::string found;
        std::map<int, int> wearers;
        // From the heroes to the pieces: a worn piece must exist and must name its wearer. The
        // conditions are checked from left to right, so a piece enters wearers only if both hold.
        // The emplace then fails if the same hero wears the piece in a second place.
        for (const auto& hero : HeroData::getHeroList())
            for (int place = 1; place <= Hero::slots; ++place) {
                const int id = hero->getEquip(place);
                // An id of 0 stands for an empty place.
                if (id == 0) continue;
                const auto piece = EquipData::getEquip(id);
                if (!piece || piece->hero_id != hero->hero_id || !wearers.emplace(id, hero->hero_id).second)
                    found += std::to_string(hero->hero_id) + " wears " + std::to_string(id) + "; ";
            }
        // The opposite direction: a piece that names a hero must have been found on a hero above.
        // This catches a piece that still names its wearer after the hero was dismissed or has
        // taken it off.
        for (const auto& piece : EquipData::getAllEquipList())
            if (piece->hero_id > 0 && !wearers.contains(piece->id))
                found += std::to_string(piece->id) + " is worn by nobody; ";
        // Collects the towers of section 2 and the arena squad. Empty places aren't positive, so
        // the check below skips them.
        std::vector<int> places;
        for (const int hero_id : AttackData::getSection(2)->heroes()) places.push_back(hero_id);
        for (const int hero_id : GameData::player_pvp.squad()) places.push_back(hero_id);
        for (const int hero_id : places)
            if (hero_id > 0 && !HeroData::getHero(hero_id))
                found += std::to_string(hero_id) + " has a place, but isn't owned; ";
        return found;
    }
};

/// Heroes are equipped, unequipped and dismissed in different orders. The first answer to each action is cut off.
TEST_F(Heroes, HeroesAndEquipmentStayConsistentOnABadConnection)
{
    // The number of pieces is constant, because a dismissed hero's equipment must return to the
    // player. The number of heroes is counted down below.
    const std::size_t pieces = EquipData::getAllEquipList().size();
    std::size_t heroes = HeroData::getHeroList().size();
    // The rows are addressed by their index: 0 dresses, 1 undresses and 2 dismisses. The orders
    // below consist of these numbers, so moving a row changes what they mean.
    struct {
        const char* name;
        const char* path;
        std::function<void(int hero_id)> act;
    } const deeds[] = {
        {"dress", "doAutoEquip", HeroLogic::autoEquip},
        {"undress", "doUnequipAll", HeroLogic::unequipAll},
        {"dismiss", "doFire", HeroLogic::fire},
    };
    // Performs the deeds in the given order. An ASSERT inside the lambda leaves only the lambda,
    // and the test goes on with the next hero.
    const auto doAll = [&](int hero_id, std::vector<int> order) {
        for (const int deed : order) {
            SCOPED_TRACE(std::to_string(hero_id) + ": " + deeds[deed].name);
            // The answer must be spoiled before the deed sends its request. The path has to be the
            // one that the deed uses, or else the "connect" popup would not appear.
            spoil(std::string("game/hero/") + deeds[deed].path, "cut");
            deeds[deed].act(hero_id);
            ASSERT_TRUE(untilShown("connect"));
            // At this moment the client doesn't know whether the server has carried out the deed.
            // Its data must agree even so, not only after the repetition.
            EXPECT_EQ(contradictions(), "");
            tap("btn_ok");
            waitForCover();
            seconds(0.2);
            if (shown().back() == "simple") tap("btn_ok"); // closes the server's refusal
            EXPECT_EQ(contradictions(), "");
            EXPECT_EQ(EquipData::getAllEquipList().size(), pieces);
            // Compares the page with the store, so a page that isn't refreshed after a deed fails
            // here, even if the data are right.
            EXPECT_EQ(countOf(text("text_hero_count")), int(HeroData::getHeroList().size()));
        }
    };
    // The order must begin sorted, because std::next_permutation goes upwards. Three deeds have
    // six orders, and there are six heroes, so each order is tried once: Zeus gets 0, 1, 2, Hades
    // gets 0, 2, 1, and the last hero gets 2, 1, 0.
    std::vector<int> order = {0, 1, 2};
    for (const int hero_id : {zeus, hades, artemis, arthur, 107, 205}) {
        doAll(hero_id, order);
        std::next_permutation(order.begin(), order.end());
        // The hero may already be gone, or may have been dressed again, depending on the order.
        // Afterwards the state must be the same: the hero is gone, and the list is shorter by
        // exactly one, although the dismissal was requested several times.
        doAll(hero_id, {1, 2}); // unequips and dismisses the hero
        EXPECT_FALSE(HeroData::getHero(hero_id));
        EXPECT_EQ(HeroData::getHeroList().size(), --heroes);
    }
}

TEST_F(Heroes, ToastTellsIfNoEquipmentFits)
{
    // The answer names the hero but no equipment, as if nothing suitable were found.
    spoil("game/hero/doAutoEquip", "answer", 1, "<r><hero><hero_id>111</hero_id></hero></r>");
    // Empties the places in the client first, so that Zeus wears nothing before the answer and
    // still nothing after it.
    HeroData::getHero(zeus)->equip = {};
    HeroLogic::autoEquip(zeus);
    ASSERT_TRUE(untilShown("volatile_b"));
    EXPECT_THAT(wordsOn(*Popup::getPopup("volatile_b")), HasSubstr("no equipment for this hero"));
}

TEST_F(Heroes, BothPagesShowTheChangedEquipment)
{
    // The first piece offered on the equipment page. The same path serves for both tabs.
    const std::string offered = "instEquipSrc.instPaze_0.instSlot_0";
    tap("btn_equip");
    EXPECT_TRUE(Hands::find("instNothing")) << "the only other weapons are ingots, which nobody can wear";
    tap("btn_equip_clean");
    // The store changes when the answer arrives, so the test has to wait for it before it reads
    // the page.
    EXPECT_TRUE(until([] { return HeroData::getHero(zeus)->getEquip(1) == 0; }));
    EXPECT_EQ(text("instUIStats.text_stat_add_0"), "");
    tap(offered);
    tap("btn_equip");
    ASSERT_TRUE(until([] { return HeroData::getHero(zeus)->getEquip(1) > 0; }));
    // Calculated from the store after the change, so the test doesn't depend on which weapon was
    // offered.
    const std::string bonus = "+" + std::to_string(HeroData::getEquipAtk(zeus));
    EXPECT_EQ(text("instUIStats.text_stat_add_0"), bonus);

    tap("btn_tab_1");
    tap(offered);
    tap("btn_equip");
    ASSERT_TRUE(until([] { return HeroData::getHero(zeus)->getEquip(2) > 0; }));
    // Forgets the earlier requests. Otherwise the check below could find its text in a request
    // from before the unequipping.
    newRequests();
    // The slots on the page count from 0, but getEquip() and the request count from 1: instSlot_1
    // is getEquip(2) and is sent as order=2. A confusion of the two would take off the weapon.
    tap("instEquipDst.instSlot_1");
    tap("btn_unequip");
    ASSERT_TRUE(until([] { return HeroData::getHero(zeus)->getEquip(2) == 0; }));
    EXPECT_THAT(newRequests(), HasSubstr("order=2"));

    tap("btn_close");
    // The second piece was put on and taken off again, so the page beneath must show the bonus of
    // the weapon alone. It was opened before these changes and must have followed them.
    EXPECT_EQ(text("instUIStats.text_stat_add_0"), bonus);
    EXPECT_EQ(chosen(), "Zeus");
}

TEST_F(Heroes, SortButtonGoesThroughAllOrders)
{
    const std::string first = text("btn_sort");
    std::vector<std::string> orders;
    std::vector<std::string> strongest;
    // The label equals first at the beginning, so the condition can only be checked after a tap.
    // The loop ends when the labels have come full circle.
    do {
        orders.push_back(text("btn_sort"));
        // A new order also selects a hero: the one who now stands in the first cell.
        EXPECT_EQ(chosen(), text(cell(0) + ".text_name"));
        strongest.push_back(chosen());
        tap("btn_sort");
    } while (text("btn_sort") != first);
    EXPECT_EQ(orders.size(), 5u);
    EXPECT_NE(strongest[1], strongest[4]) << "the weakest come first";

    // Leaves the first order, so that the check below can tell whether a newly opened page starts
    // from it again.
    tap("btn_sort");
    tap("btn_close");
    GameView::loadPage("hero");
    EXPECT_EQ(text("btn_sort"), first);
}

TEST_F(Heroes, DismissalLeadsToTheFirstPage)
{
    // The hero to dismiss is on the second page, which is instPaze_1 in the path. The wait gives
    // the list time to move there before the tap.
    tap("btn_arrow_next");
    seconds(1);
    tap("instSlotBundle.instPaze_1.instSlot_2");
    tap("btn_discharge");
    tap("btn_ok");
    // The player begins with twelve heroes, so one dismissal leaves 11. The page number and the
    // selection are read only after this, because they may change with the answer.
    ASSERT_TRUE(until([] { return text("text_hero_count") == "11/80"; }));
    EXPECT_THAT(text("instSlotBundle.text_page"), testing::StartsWith("1/"));
    EXPECT_EQ(chosen(), text(cell(0) + ".text_name"));
}

TEST_F(Heroes, HighestLevelShowsNoProgress)
{
    const std::string gauge = "instUIStats.instGuage.instTxt";
    // The gauge still has a text at level 59, and none at level 60, where no further level can be
    // reached.
    for (const auto& [level, is_full] : {std::pair{59, false}, {60, true}}) {
        // The experience with which the level begins is what the level before it required: for
        // level 59 it is read from the row of level 58.
        const std::string begun = std::to_string(HeroData::getLevelModel(level - 1)->next_exp);
        receive("<hero><hero_id>111</hero_id><level>" + std::to_string(level) + "</level><exp>" + begun +
                "</exp></hero>");
        EXPECT_EQ(text(gauge).empty(), is_full) << text(gauge);
    }
}

TEST_F(Heroes, PageIsEmptyWithoutHeroes)
{
    for (const auto& hero : HeroData::getHeroList())
        HeroData::deleteOne(
            Element::parse("<hero><hero_id>" + std::to_string(hero->hero_id) + "</hero_id></hero>").root);
    // Loads the page again, so that it is built from an empty list and not merely updated.
    GameView::loadPage("hero");
    EXPECT_EQ(text("text_hero_count"), "0/80");
    EXPECT_EQ(chosen(), "");
    // Without a selected hero, none of these parts may open a page or popup, so "hero" must remain
    // the last one shown.
    for (const char* part : {"btn_equip", "btn_discharge", "btn_rebirth", "instSlotHeroCur"}) tapUnchecked(part);
    EXPECT_EQ(shown().back(), "hero");
}

/// The guide leads to the page for equipment and allows nothing else.
TEST_F(Heroes, GuideLeadsToTheEquipment)
{
    // Waits for all answers, because a later answer would overwrite the tutorial's step, which is set below.
    ASSERT_TRUE(until([] { return !Http::active(); }));
    GameData::player->tutorial = 0;
    TutorialLogic::setType("autoequip");
    const std::string before = chosen();
    // Another hero can't be selected during the guide. Otherwise the step would be carried out for
    // the wrong hero.
    tap(cell(1));
    EXPECT_EQ(chosen(), before);
    for (const char* button : {"btn_discharge", "btn_sort"}) tap(button);
    EXPECT_EQ(shown().back(), "hero");
    tap("btn_equip");
    ASSERT_EQ(shown().back(), "hero_equip");
    tap("btn_equip_auto");
    EXPECT_TRUE(until([] { return HeroData::getHero(zeus)->getEquip(3) > 0; }));
}

/// Before the rebirth, the hero is placed as a tower and wears equipment. A hero who is sacrificed for the rebirth is
/// placed as a tower, too. The answer to the rebirth is lost.
TEST_F(Heroes, RebirthKeepsEquipmentAndPlaces)
{
    useLocalFeatures();
    // Imp is reborn as Banshee and Banshee as Charon. The squire is the material for the first
    // rebirth, the gladiator and the satyr are for the second.
    constexpr int imp = 201, squire = 401, banshee = 203, gladiator = 403, satyr = 303, charon = 205;
    const auto rebirth = [this](int hero_id, const std::vector<int>& materials) {
        const std::size_t heroes = HeroData::getHeroList().size(), pieces = EquipData::getAllEquipList().size();
        // Must be determined before the rebirth, since the player owns the result afterwards in
        // either case.
        const bool is_new = !HeroData::getHero(HeroData::getModel(hero_id)->rebirth_hero);
        // The rebirth takes three attempts: the first two are spoiled in different ways and end in
        // the "connect" popup, and the third must succeed without using up the materials twice.
        spoil("game/hero/doRebirth", "status");
        HeroLogic::rebirth(hero_id, materials, HeroRebirthSuccessPopup::load);
        ASSERT_TRUE(untilShown("connect"));
        spoil("game/hero/doRebirth", "lost");
        tap("btn_ok");
        waitForCover();
        ASSERT_TRUE(untilShown("connect"));
        tap("btn_ok");
        ASSERT_TRUE(untilShown("hero_rebirth_success"));
        EXPECT_EQ(contradictions(), "");
        EXPECT_EQ(EquipData::getAllEquipList().size(), pieces);
        // A new result replaces the reborn hero, so only the materials are missing: one hero fewer
        // after Imp's rebirth. If the result was already owned, the reborn hero is missing, too:
        // Banshee's rebirth uses two materials and costs three heroes.
        EXPECT_EQ(HeroData::getHeroList().size(), heroes - materials.size() - (is_new ? 0 : 1));
        EXPECT_FALSE(HeroData::getHero(hero_id));
        waitForCover(); // the client reports the rebirth as progress in a quest
        backKey();
    };
    PvpLogic::addSquad(1, imp);
    AttackLogic::deploy(2, {imp, squire}, {1, 2}, [] {});
    HeroLogic::autoEquip(imp);
    waitForCover();
    // A copy, because the rebirth removes Imp from the store, and his values are compared
    // afterwards.
    const Hero before = *HeroData::getHero(imp);
    // If Imp wore nothing, the comparison of the equipment below would prove nothing.
    ASSERT_NE(before.equip, Hero().equip);

    rebirth(imp, {squire});
    const auto reborn = HeroData::getHero(banshee);
    ASSERT_TRUE(reborn);
    EXPECT_EQ(reborn->level, before.level);
    EXPECT_EQ(reborn->exp, before.exp);
    EXPECT_EQ(reborn->enhance, before.enhance);
    EXPECT_EQ(reborn->equip, before.equip);
    // The squad may be updated later than the heroes, so the test waits for it.
    EXPECT_TRUE(until([] { return GameData::player_pvp.chkEquip(banshee); }))
        << "the reborn hero must stay in the squad";
    // Banshee takes over Imp's place, while the place of the sacrificed squire becomes empty.
    EXPECT_EQ(AttackData::getSection(2)->h1, banshee);
    EXPECT_EQ(AttackData::getSection(2)->h2, 0);

    const Hero known = *HeroData::getHero(charon); // the next rebirth brings Charon, whom the player already owns
    rebirth(banshee, {gladiator, satyr});
    EXPECT_EQ(HeroData::getHero(charon)->level, known.level);
    // Banshee has inherited Imp's enhancement. Charon keeps the higher of both and gains one: with
    // 0 and 2 he would get 3. His own level stays.
    EXPECT_EQ(HeroData::getHero(charon)->enhance, std::max(known.enhance, before.enhance) + 1);
    // Charon doesn't take over the place of a hero who is merged into him, so it must become
    // empty.
    EXPECT_EQ(AttackData::getSection(2)->h1, 0);
}

/// The rebirth would use up Hades, who is selected automatically. The page must warn the player if Hades is in the
/// arena squad, or is a tower in any section. If the player already owns the result, Imp would be gone, too.
TEST_F(Heroes, RebirthAsksBeforeItUsesTowersOrTheSquad)
{
    const int imp = 201, hades = 211;
    // Changes the client's table, so that Hades is the one material and gets selected when the
    // page opens.
    const_cast<HeroModel&>(*HeroData::getModel(imp)).rebirth_material = {hades};
    Page::open<HeroRebirthPage>(HeroData::getHero(imp));
    newRequests();
    tap("btn_begin");
    EXPECT_THAT(text("text_message"), HasSubstr("Hades is in your arena squad"));
    tap("btn_ok");

    // Takes Hades out of the squad, but only in the client. The squad's warning no longer applies,
    // so the one about the towers must appear.
    HeroData::getHero(hades)->squad_idx = 0;
    tap("btn_begin");
    EXPECT_THAT(text("text_message"), HasSubstr("places empty: Hades."));
    tap("btn_cancel");

    // Selects another section, because the warning must not depend on which section is selected.
    AttackData::mSelectSectionId = 1;
    HeroData::getHero(imp)->squad_idx = 1;
    // Gives the player the hero whom Imp would become. Imp would then vanish instead of being
    // replaced, so the warning must name him as well.
    receive("<hero><hero_id>" + std::to_string(HeroData::getModel(imp)->rebirth_hero) + "</hero_id></hero>");
    tap("btn_begin");
    EXPECT_THAT(text("text_message"), HasSubstr("places empty: Hades, Imp."));
    tap("btn_cancel");
    waitForCover();
    // Each question was declined or refused, so nothing may have been sent since the page was
    // opened.
    EXPECT_THAT(newRequests(), Not(HasSubstr("doRebirth")));
}

TEST_F(Heroes, RebirthPromisesNoEnhancementToAFullyEnhancedHero)
{
    constexpr int hermes = 105, hera = 107;
    // Opens the page anew each time, because the text has to follow the change of the enhancement
    // between the two calls.
    const auto promise = [] {
        Page::open<HeroRebirthPage>(HeroData::getHero(hermes));
        return text("lbl_text_extend_level_info");
    };
    EXPECT_EQ(promise(), "You already have Hera: this hero will be enhanced.");
    HeroData::getHero(hera)->enhance = HeroData::getModel(hera)->max_enhance;
    EXPECT_EQ(promise(), "Hera: This hero is already fully enhanced.");
}

/// The rebirth would seem to weaken an enhanced hero, whose own page shows higher stats.
TEST_F(Heroes, RebirthSaysThatItsStatsAreWithoutTheEnhancement)
{
    constexpr int imp = 201;
    for (const int enhance : {0, 1}) {
        HeroData::getHero(imp)->enhance = enhance;
        Page::open<HeroRebirthPage>(HeroData::getHero(imp));
        EXPECT_EQ(text("lbl_text_extend_level_info").find("without the enhancement") != std::string::npos, enhance > 0);
        // The expected value is the same in both rounds, so the hint has to explain why it can be
        // lower than on the hero's own page.
        EXPECT_EQ(text("text_stat_0"), std::to_string(HeroData::getAtkRebirth(imp, HeroData::getHero(imp)->level)));
    }
}

TEST_F(Heroes, RebirthUsesTheSelectedHeroes)
{
    const std::string material = "instSlotHeroBundle.instSlot_", candidate = "instSlotBundle.instPaze_0.instSlot_";
    const auto open = [&](int hero_id) {
        Page::open<HeroRebirthPage>(HeroData::getHero(hero_id));
        ASSERT_EQ(shown().back(), "hero_rebirth");
    };
    // Opens the selection for one of the material slots, counted from 0. A hero may already be
    // selected there.
    const auto choose = [&](int place) {
        tap(material + std::to_string(place));
        tap("btn_change_material_none");
        ASSERT_EQ(shown().back(), "hero_select_material");
    };
    constexpr int hermes = 105, satyr = 303, gladiator = 403;

    open(hermes); // the rebirth needs Heimdall, whom the player doesn't own, and two heroes of grade 3
    EXPECT_EQ(text(material + "0.text_name"), "Heimdall");
    choose(1);
    EXPECT_EQ(text("text_count"), "1/80") << "only Charon must be offered, not Hermes";
    tap(candidate + "0");
    tap("btn_select_material");
    EXPECT_THAT(text("text_message"), HasSubstr("Charon is in your arena squad"));
    tap("btn_ok");
    backKey();

    open(satyr);
    choose(0);
    tap(candidate + "0");
    tap("btn_select_material");
    EXPECT_EQ(text(material + "0.text_name"), "Gladiator");
    // The gladiator was the only candidate and now fills the first slot, so nobody is left for the
    // second.
    choose(1);
    EXPECT_EQ(text("text_count"), "0/80") << "a selected hero must not be offered again";
    backKey();
    const std::size_t heroes = HeroData::getHeroList().size();
    newRequests();
    tap("btn_begin");
    ASSERT_TRUE(untilShown("simple"));
    // 403 is the gladiator, and -2 is sent for the slot that was left empty. The server refuses
    // this, and the page must keep the selection.
    EXPECT_THAT(newRequests(), HasSubstr("material_id=403&material_id=-2"));
    tap("btn_ok");
    EXPECT_EQ(text(material + "0.text_name"), "Gladiator") << "the selection must stay";

    HeroLogic::train(201, 1);
    waitForCover();
    HeroLogic::rebirth(201, {401});
    ASSERT_TRUE(untilShown("simple")) << "the hero is training";
    tap("btn_ok");
    HeroLogic::trainStop(201);
    waitForCover();
    seconds(3); // until the toast has faded

    HeroLogic::fire(gladiator); // dismisses the gladiator, so that the first rebirth below is refused
    waitForCover();
    // Three refused rebirths: with a hero who is gone, with the satyr as his own material, and
    // with no materials. None of them may cost a hero.
    for (const auto& materials : {std::vector{gladiator, gladiator}, {satyr, satyr}, {}}) {
        HeroLogic::rebirth(satyr, materials);
        ASSERT_TRUE(untilShown("simple"));
        tap("btn_ok");
    }
    EXPECT_EQ(HeroData::getHeroList().size(), heroes - 1);

    open(201);
    choose(0);
    tap(candidate + "0");
    tap("btn_select_material");
    tap("btn_begin");
    ASSERT_TRUE(untilShown("hero_rebirth_success"));
    waitForCover();
    seconds(3); // until the quest's toast has faded
    backKey();
    EXPECT_EQ(shown().back(), "hero") << "the page of a hero who is gone must close";
    // The gladiator was dismissed and one material was used up. The reborn hero was replaced by a
    // new one, which doesn't change the number.
    EXPECT_EQ(text("text_hero_count"), std::to_string(heroes - 2) + "/80");
}

} // namespace
