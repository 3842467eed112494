// The cells that show what the player owns, wins or buys.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Rune.h"
#include "game/data/model/EventModels.h"
#include "game/display/CDrovutil.h"
#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Slot/CSlotHero.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "platform/Http.h"

namespace {

// Every test body runs after `login()`, so the player's heroes and the game's tables can be looked
// up from its first line.
class Slots : public OnlineTest {
protected:
    Slots() { login(); }

    // Takes a pointer to a member, so the same helper can fill `Item::item_id` and
    // `Rune::rune_id`. The count was `org_count` before and is `count` now.
    template <class Kind, class Id>
    static std::shared_ptr<Kind> stack(Id Kind::*id, int number, int count, int org_count)
    {
        auto made = std::make_shared<Kind>();
        made.get()->*id = number;
        made->count = count;
        made->org_count = org_count;
        return made;
    }

    static std::string read(const Clip& cell, const std::string& part) { return cell.part<TextField>(part).text(); }
};

TEST_F(Slots, ShowTheOwnedOrTheGainedCount)
{
    using Count = CSlotAsset::Count;
    const auto items = stack<Item>(&Item::item_id, 1, 7, 4);
    const auto runes = stack<Rune>(&Rune::rune_id, 3, 7, 4);
    // One of the seven runes is in use. With `excludes_equipped`, the owned count becomes 7 - 1 =
    // 6, while the gain stays 7 - 4 = 3.
    runes->equiped = 1;
    struct {
        Count count;
        const char *items, *runes;
    } const rows[] = {{Count::Owned, "x7", "x6"}, {Count::Gained, "x3", "x3"}, {Count::None, "", ""}};
    // One cell serves all rows, so each build must overwrite the previous text. The last row
    // proves that `None` removes the "x3" left by the row before.
    const auto cell = Classes::make<CSlotAsset>();
    cell->excludes_equipped = true;
    for (const auto& row : rows) {
        cell->BuildOnObject(items, row.count);
        EXPECT_EQ(read(*cell, "text_count"), row.items) << int(row.count);
        cell->BuildOnObject(runes, row.count);
        EXPECT_EQ(read(*cell, "text_count"), row.runes) << int(row.count);
    }
}

TEST_F(Slots, ShowHeroesOfPackages)
{
    const auto cell = Classes::make<CSlotAsset>();
    // The number after the star is 0 here, and the cell must count as valid all the same.
    cell->BuildOnObject(CDrovutil::GetObjectWithCode("h105*0"));
    EXPECT_TRUE(cell->GetValid());
}

TEST_F(Slots, StayEmptyForUnknownThings)
{
    const auto cell = Classes::make<CSlotAsset>();
    int picks = 0;
    cell->picked = [&](CSlotAsset&) { ++picks; };
    const CSlotAsset::Thing things[] = {nullptr, std::make_shared<Hero>(), stack<Item>(&Item::item_id, 987654, 1, 0),
                                        std::make_shared<RewardResource>(99, 1)};
    for (const auto& thing : things) {
        // Fills the cell with a known item first. Otherwise a cell that had never been valid would
        // pass, even if building on an unknown thing left the old content in place.
        cell->BuildOnObject(CDrovutil::GetObjectWithCode("i1*5"));
        EXPECT_TRUE(cell->GetValid());
        cell->BuildOnObject(thing);
        EXPECT_FALSE(cell->GetValid());
        Event click{On::Click, *cell, {}};
        cell->dispatch(click);
    }
    EXPECT_EQ(picks, 0);
}

TEST_F(Slots, IgnorePicturesThatComeTooLate)
{
    const auto thing = [](const char* code) { return CDrovutil::GetObjectWithCode(code); };
    const auto allHaveCome = [] { return until([] { return !Http::active(); }); };
    auto cell = Classes::make<CSlotAsset>();
    // This reference is usable only while the cell lives, so nothing reads it after the `reset()`
    // at the end.
    const Bitmap& picture = cell->part("instRsc");
    const auto potion = thing("i1*1");
    cell->BuildOnObject(potion);
    // Pictures load in the background: directly after the build there is none, and the test must
    // wait for it.
    EXPECT_FALSE(picture.picture());
    ASSERT_TRUE(until([&] { return picture.picture() != nullptr; }));
    const auto right = picture.picture();

    // Shows a purse of silver for a moment. Its picture arrives when the cell already shows the potion again.
    cell->BuildOnObject(thing("i34*1"));
    cell->BuildOnObject(potion);
    ASSERT_TRUE(allHaveCome());
    EXPECT_EQ(picture.picture(), right);
    // Drops the requests made so far, so that the later check for the portrait sees only those for
    // the hero's pieces.
    newRequests();
    cell->BuildOnObject(thing("i1109*1"));
    // Empties the cell while its picture is still on the way. The late arrival must not fill it
    // again.
    cell->Clean();
    ASSERT_TRUE(allHaveCome());
    EXPECT_FALSE(picture.picture());
    EXPECT_THAT(newRequests(), testing::HasSubstr("athena_frame.png"))
        << "pieces of a hero must show the small portrait";
    cell->BuildOnObject(thing("i7*1"));
    // Destroys the cell during a download. The arriving picture must then not touch the cell, and
    // the request must still come to its end.
    cell.reset();
    EXPECT_TRUE(allHaveCome());
}

TEST_F(Slots, RebirthCardsShowOwnedMissingAndAnyHeroes)
{
    // For these cards, `exp` carries the number of a model instead of experience. It matters when
    // `hero_id` is 0, which stands for a hero that the player lacks.
    const auto entry = [](int hero_id, int model) {
        const auto made = std::make_shared<Hero>();
        made->hero_id = hero_id;
        made->exp = model;
        return made;
    };
    const auto card = Classes::make<CSlotHero>();
    card->BuildForMaterialList(HeroData::getHero(111));
    EXPECT_EQ(read(*card, "text_level"), "Lv.18");
    card->BuildForMaterialList(entry(0, 305));
    EXPECT_EQ(read(*card, "text_name"), HeroData::getModel(305)->name);
    EXPECT_EQ(card->GetHeroId(), 0);
    // A negative id asks for any hero of a kind: the card shows no name, keeps the id, and -4
    // selects frame 4 of `instNeedHero`.
    card->BuildForMaterialList(entry(-4, 0));
    EXPECT_EQ(read(*card, "text_name"), "");
    EXPECT_EQ(card->GetHeroId(), -4);
    EXPECT_EQ(card->part<Clip>("instNeedHero").frame(), 4);
}

TEST_F(Slots, CardShowsThePlayersHeroOrTheModel)
{
    const auto event = std::make_shared<HeroEventModel>();
    event->hero_ids = "111,112,212,305,206"; // the client marks only the first four heroes as new
    GameData::hero_event = event;
    const auto card = Classes::make<CSlotHeroCur>();
    // Condenses the card to one line: the level, then a word for each visible pip (frame 2 is a
    // star, other frames are a place), then the visible marks.
    const auto told = [&] {
        std::string all = read(*card, "text_level");
        for (int i = 0; i < 3; ++i) {
            const Clip& pip = card->part("instIcon_" + std::to_string(i));
            all += pip.visible ? pip.frame() == 2 ? " star" : " place" : "";
        }
        for (const char* mark : {"img_back", "effect_new"})
            if (card->findPart(mark)->visible) all += std::string(" ") + mark;
        return all;
    };
    card->BuildOnHero(HeroData::getHero(111));
    EXPECT_EQ(told(), "Lv.18 star place place");
    card->BuildOnHeroModel(HeroData::getModel(111));
    EXPECT_EQ(told(), "Lv.18 star place place");
    // The catalogue ignores the player's own hero, so level 18 and the star give way to level 1
    // and three empty places.
    card->BuildForCatalogue(HeroData::getModel(111));
    EXPECT_EQ(told(), "Lv.1 place place place img_back effect_new");
    card->BuildForCatalogue(HeroData::getModel(206));
    EXPECT_EQ(told(), "Lv.1 place place place");

    // The card was filled before, so the empty result proves that the level, the pips and the
    // marks are all cleared.
    const auto unknown = std::make_shared<Hero>();
    unknown->hero_id = 987654;
    card->BuildOnHero(unknown);
    EXPECT_EQ(told(), "");
}

} // namespace
