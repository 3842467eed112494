// Tooltips: their texts, their buttons and their places.

#include <gmock/gmock.h>

#include "OnlineTest.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Raid.h"
#include "game/data/bean/Rune.h"
#include "game/display/CDrovutil.h"
#include "game/display/Hero/CSlotSkillBundle.h"
#include "game/display/Hero/CUIStats.h"
#include "game/display/Tooltip/CTooltipAsset.h"
#include "game/display/Tooltip/CTooltipBox.h"
#include "game/display/Tooltip/CTooltipHero.h"
#include "game/display/page/Page.h"
#include "game/logic/EquipLogic.h"
#include "platform/Button.h"
#include "platform/Leaves.h"

namespace {

/// The town's page, with a cell that opens tooltips.
class Tooltips : public OnlineTest {
protected:
    Tooltips()
    {
        login();
        layer = std::make_shared<Container>();
        layer->name = "tips"; // for `tap("tips.btn_sell")`: the town may have a button `btn_sell`, too
        layer->x = 30;        // an offset, as in popups
        layer->y = 10;
        const auto town = Page::getPage("frame");
        // The layer is added after the cell, so tooltips lie above it.
        town->add(cell);
        town->add(layer);
        // The cell is 100 wide and high, so its middle is at 250,150. Tooltips are placed by this
        // point.
        cell->x = 200;
        cell->y = 100;
    }

    // Makes a tooltip and hands it the layer in which it shall appear. That is what lets tests
    // reach its buttons by names that begin with "tips.".
    template <class Kind>
    std::shared_ptr<Kind> make()
    {
        const auto tooltip = Classes::make<Kind>();
        tooltip->SetAddToMC(*layer);
        return tooltip;
    }

    // Lists the visible buttons in the order of the children, each followed by a space, and by a
    // minus sign if it is disabled: a disabled `btn_imbue` gives "imbue- ". The first four
    // characters, "btn_", are left out; a name shorter than that would throw.
    static std::string buttons(const CTooltip& tooltip)
    {
        std::string names;
        for (const auto& child : tooltip.children())
            if (const auto* button = dynamic_cast<const Button*>(child.get()); button && button->visible)
                names += button->name.substr(4) + (button->enabled() ? " " : "- ");
        return names;
    }

    // Expects the box with the description to be the first child. The casts aren't checked at run
    // time, so this must change together with the order of the tooltip's children.
    static std::string text(const CTooltip& tooltip)
    {
        const auto& box = static_cast<const Clip&>(*tooltip.children().front());
        return static_cast<const TextField&>(*box.findPart("text_desc")).text();
    }

    std::shared_ptr<Container> layer;
    // Made here, so that it exists before the body of the constructor adds it to the town.
    std::shared_ptr<Area> cell = std::make_shared<Area>(100, 100);
};

TEST_F(Tooltips, OpenWhereTheScreenHasRoom)
{
    RankTier tier;
    tier.name = "Champion";
    const auto tooltip = make<CTooltipBox>();
    EXPECT_FALSE(tooltip->visible);
    // The size depends on the content, so the tooltip must be shown once before the expected
    // places can be calculated from it.
    tooltip->Show(*cell, tier);
    const double wide = tooltip->width(), high = tooltip->height();

    struct Case {
        Point middle, corner;
    };
    // The corner lies at the middle of the cell as long as the tooltip ends within 1280 x 720. One
    // unit more and it opens to the other side: with the middle at 1281 - wide, it would end at
    // 1281, so its left side moves by its own width to 1281 - 2 * wide. Both directions are
    // decided separately.
    const Case cases[] = {{{250, 150}, {250, 150}},
                          {{1280 - wide, 720 - high}, {1280 - wide, 720 - high}}, // the tooltip just fits on the screen
                          {{1281 - wide, 150}, {1281 - 2 * wide, 150}},
                          {{250, 721 - high}, {250, 721 - 2 * high}},
                          {{1250, 700}, {1250 - wide, 700 - high}}};
    for (const Case& it : cases) {
        cell->x = it.middle.x - 50;
        cell->y = it.middle.y - 50;
        tooltip->Show(*cell, tier);
        // Compared on the stage, so the offset of the layer must have been taken into account.
        const Point corner = tooltip->toStage({0, 0});
        EXPECT_NEAR(corner.x, it.corner.x, 0.01) << it.middle.x << "," << it.middle.y;
        EXPECT_NEAR(corner.y, it.corner.y, 0.01) << it.middle.x << "," << it.middle.y;
    }
    // In the last case, the tooltip ends at 1250,700, so this point lies inside it.
    tap(Point{1200, 690});
    EXPECT_FALSE(tooltip->visible) << "a tap on the tooltip must hide it";

    for (int line = 0; line < 20; ++line) tier.reward_desc += "<br>more";
    // Puts the middle of the cell at 360, half the height of the screen, where neither side has
    // room for so many lines. The tooltip must then begin at the top edge, not above it.
    cell->y = 310;
    tooltip->Show(*cell, tier);
    EXPECT_EQ(tooltip->toStage({0, 0}).y, 0) << "too high for both sides";
}

TEST_F(Tooltips, HaveTheButtonsOfTheirList)
{
    // In these codes, the number after the star is the amount.
    const auto entry = [](const std::string& code) { return CDrovutil::GetObjectWithCode(code); };
    // Makes a piece with nothing but a model and a level, which is enough to choose its buttons.
    const auto piece = [](int model, int level) {
        const auto piece = std::make_shared<Equip>();
        piece->equip_id = model;
        piece->level = level;
        return piece;
    };
    struct Case {
        TypeTooltip offers;
        std::shared_ptr<RewardObject> thing;
        const char* buttons;
    };
    constexpr int sword = 11, set_sword = 51, god_sword = 81;
    // The pairs show where a button appears: `openall` needs more than one purse, and `trade`
    // comes with 25 pieces of item 1109, not with 24. At level 40, the god sword can be imbued and
    // evolved, while the set sword has both buttons disabled.
    const Case cases[] = {
        {TypeTooltip::SELL, entry("i1*5"), "sell "},
        {TypeTooltip::NONE, entry("i1*5"), ""},
        {TypeTooltip::SELL, entry("i34*1"), "open "},
        {TypeTooltip::SELL, entry("i34*2"), "open openall "},
        {TypeTooltip::SELL, entry("i32*5"), "open "}, // chests of this kind are opened one at a time
        {TypeTooltip::SELL, entry("i1109*24"), "sell "},
        {TypeTooltip::SELL, entry("i1109*25"), "sell trade "},
        {TypeTooltip::SELL, entry("i2031*10"), "sell trade "},
        {TypeTooltip::SELL, entry("i41*3"), ""},
        {TypeTooltip::NONE, entry("h105*1"), ""},
        {TypeTooltip::SELL, piece(sword, 1), "sell "},
        {TypeTooltip::EQUIP_ENHANCE, piece(sword, 39), "equip_select_enhance imbue- equip_select_evolution- "},
        {TypeTooltip::EQUIP_ENHANCE, piece(god_sword, 40), "equip_select_enhance imbue equip_select_evolution "},
        {TypeTooltip::EQUIP_ENHANCE, piece(set_sword, 40), "equip_select_enhance imbue- equip_select_evolution- "},
    };
    const auto tooltip = make<CTooltipAsset>();
    for (const Case& it : cases) {
        // The same tooltip serves all cases, so a button left over from the case before would show
        // up in the list.
        tooltip->SetBelongToMC(it.offers);
        tooltip->Show(*cell, it.thing);
        EXPECT_TRUE(tooltip->visible);
        EXPECT_EQ(buttons(*tooltip), it.buttons) << text(*tooltip);
    }
}

TEST_F(Tooltips, TellWhatIngotsAreFor)
{
    const auto tooltip = make<CTooltipAsset>();
    // The ingot is made from a code and isn't taken from the player's own pieces.
    tooltip->Show(*cell, CDrovutil::GetObjectWithCode("e75*1"));
    EXPECT_THAT(text(*tooltip), testing::HasSubstr("evolution of other pieces"));
    EXPECT_THAT(text(*tooltip), testing::Not(testing::HasSubstr("Sells for"))) << "the price of a prize is unknown";
}

TEST_F(Tooltips, EquipHeroes)
{
    const auto armor = EquipData::getEquip(1005);
    const auto hero = HeroData::getHero(211);
    const auto tooltip = make<CTooltipAsset>();
    // The tooltip asks `target` which hero shall wear the piece, so the answer can depend on the
    // moment of the tap.
    const auto show = [&](TypeTooltip offers, int index) {
        tooltip->SetBelongToMC(offers, {.target = [] { return 211; }});
        tooltip->Show(*cell, armor, index);
    };
    show(TypeTooltip::EQUIP, 0);
    tap("tips.btn_equip");
    EXPECT_FALSE(tooltip->visible);
    // The tooltip closes at once, but the piece changes hands only when the answer of the server
    // arrives. Afterwards the piece must name the hero, and the hero's slot must name the piece; 0
    // stands for nobody and for an empty slot.
    ASSERT_TRUE(until([&] { return armor->hero_id == 211; }));
    EXPECT_EQ(hero->getEquip(3), 1005);

    show(TypeTooltip::UNEQUIP, 2);
    tap("tips.btn_unequip");
    ASSERT_TRUE(until([&] { return armor->hero_id == 0; }));
    EXPECT_EQ(hero->getEquip(3), 0);
}

TEST_F(Tooltips, SellOpenAndExchangeItems)
{
    const auto tooltip = make<CTooltipAsset>();
    tooltip->SetBelongToMC(TypeTooltip::SELL);
    const auto gold = [] { return GameData::player->gold; };

    // The price is read now, because the piece no longer exists after the sale.
    const int before = gold(), price = EquipData::getEquip(1006)->sell_cost;
    tooltip->Show(*cell, EquipData::getEquip(1006));
    tap("tips.btn_sell");
    EXPECT_EQ(shown().back(), "decide");
    // The sale waits for this confirmation; the piece disappears once the server has answered.
    tap("btn_ok");
    ASSERT_TRUE(until([&] { return !EquipData::getEquip(1006); }));
    EXPECT_EQ(gold(), before + price);

    const auto purses = ItemData::getItem(34);
    ASSERT_EQ(purses->count, 3);
    tooltip->Show(*cell, purses);
    tap("tips.btn_openall");
    ASSERT_TRUE(until([&] { return purses->count == 0; }));
    // A purse brings at least 600 gold, so three of them set a lower limit, not an exact sum.
    EXPECT_GE(gold(), before + price + 3 * 600);

    const auto shards = ItemData::getItem(2031);
    const std::size_t pieces = EquipData::getAllEquipList().size();
    tooltip->Show(*cell, shards);
    EXPECT_THAT(text(*tooltip), testing::HasSubstr(shards->model()->name)) << "the shards aren't a whole piece yet";
    tap("tips.btn_trade");
    ASSERT_TRUE(untilShown("simple"));
    // Trading uses up shards and adds exactly one whole piece.
    EXPECT_EQ(shards->count, 6);
    EXPECT_EQ(EquipData::getAllEquipList().size(), pieces + 1);
    // Closes the message about the new piece before the tooltip is used again.
    tap("btn_ok");

    tooltip->Show(*cell, shards);
    // Unlike a single piece, a stack of shards opens `item_sell` instead of a simple question.
    tap("tips.btn_sell");
    EXPECT_TRUE(untilShown("item_sell"));
}

/// The echoes of a hero who can't become stronger bring only medals.
TEST_F(Tooltips, AskBeforeEchoesBringMedals)
{
    constexpr int zeus = 111;

    // Raises the hero to the highest enhancement of the model before the tooltip is used, so that
    // the echoes can't strengthen him any more.
    HeroData::getHero(zeus)->enhance = HeroData::getModel(zeus)->max_enhance;
    const auto tooltip = make<CTooltipAsset>();
    tooltip->SetBelongToMC(TypeTooltip::SELL);
    tooltip->Show(*cell, CDrovutil::GetObjectWithCode("i1111*50"));
    tap("tips.btn_trade");
    EXPECT_EQ(shown().back(), "decide");
}

TEST_F(Tooltips, AskBeforeAWeakerRuneIsEquipped)
{
    const auto tooltip = make<CTooltipAsset>();
    // `target` names the slot for the rune, the same one that `isSet` reads below.
    tooltip->SetBelongToMC(TypeTooltip::RUNE_SELECT_ENTRY, {.target = [] { return 3; }});
    const auto choose = [&](int rune_id) {
        const auto rune = std::make_shared<Rune>();
        rune->rune_id = rune_id;
        tooltip->Show(*cell, rune);
        tap("tips.btn_select_entry");
    };
    const auto isSet = [](int rune_id) { return GameData::player_equip->getRuneId(3) == rune_id; };
    constexpr int haste_1 = 11, haste_2 = 12, fury_1 = 61;

    EquipLogic::requestEquipData();
    // The player's equipment is missing until the server has answered, and `isSet` would
    // dereference a null pointer before that.
    ASSERT_TRUE(until([] { return GameData::player_equip != nullptr; }));
    choose(haste_2);
    ASSERT_TRUE(until([&] { return isSet(haste_2); }));
    // Empties the list of requests, so that the check after the cancelled question sees only what
    // came later: nothing may be sent.
    newRequests();
    choose(haste_1);
    EXPECT_EQ(shown().back(), "decide");
    tap("btn_cancel");
    EXPECT_EQ(newRequests(), "");
    choose(fury_1);
    EXPECT_TRUE(until([&] { return isSet(fury_1); })) << "a rune of another kind isn't weaker";
}

TEST_F(Tooltips, SelectHeroes)
{
    const auto tooltip = make<CTooltipHero>();
    std::shared_ptr<Hero> chosen;
    const auto show = [&](TypeTooltip offers, const std::shared_ptr<Hero>& hero) {
        // The tooltip doesn't act on the hero itself, but hands the picked one to this function.
        // The lambda refers to `chosen`, which must outlive the tooltip's use.
        tooltip->SetBelongToMC(offers, [&](const auto& picked) { chosen = picked; });
        tooltip->Show(*cell, hero);
    };
    const auto zeus = HeroData::getHero(111);

    show(TypeTooltip::HERO_SELECT_ENTRY, zeus);
    EXPECT_EQ(buttons(*tooltip), "select_entry ");
    EXPECT_THAT(text(*tooltip), testing::Not(testing::HasSubstr("Range"))) << "there is no range in the arena";
    tap("tips.btn_select_entry");
    EXPECT_EQ(chosen, zeus);

    // Cleared, so that the next check can't succeed with the choice from before.
    chosen = nullptr;
    show(TypeTooltip::HERO_SELECT_MATERIAL, zeus);
    tap("tips.btn_select_material");
    EXPECT_EQ(chosen, zeus);

    const auto needed = std::make_shared<Hero>();
    // A negative number stands for any hero with that many stars, here four, instead of a certain
    // hero.
    needed->hero_id = -4;
    show(TypeTooltip::HERO_CHANGE_MATERIAL, needed);
    EXPECT_EQ(text(*tooltip), "Any 4★ hero");
    EXPECT_EQ(buttons(*tooltip), "change_material_none ");
    // With a `hero_id` of 0, the needed hero is taken from `exp`: 112 is known and offers no
    // button, while 99999 belongs to nobody, so the tooltip must not stay open.
    needed->hero_id = 0;
    needed->exp = 112;
    show(TypeTooltip::HERO_CHANGE_MATERIAL, needed);
    EXPECT_EQ(buttons(*tooltip), "");
    needed->exp = 99999;
    show(TypeTooltip::HERO_CHANGE_MATERIAL, needed);
    EXPECT_FALSE(tooltip->visible) << "this hero is unknown";
}

TEST_F(Tooltips, OfSkillsCloseAtTheNextPress)
{
    const auto screen = std::make_shared<Page>(ArtNode::text("screen.xml", R"(<symbol size="1280 720">
        <area/>
        <use name="skills" symbol="game.display.Hero.CSlotSkillBundle" at="100 100"/>
</symbol>)",
                                                             "symbol"));
    Stage::root().add(screen);
    CSlotSkillBundle& skills = screen->part("skills");
    skills.SetSprite(*screen);
    // The tooltip is added to the screen by `SetSprite()`, as its last child. It must be fetched
    // after that call and before anything else is added.
    const DisplayObject& tooltip = *screen->children().back();
    skills.Build(HeroData::getModel(101));

    const Point defence{110, 110}, arena{214, 110}, beside{110, 300};
    tap(defence);
    EXPECT_TRUE(tooltip.visible);
    Stage::press(beside); // hides the tooltip, because the press may begin a drag
    EXPECT_FALSE(tooltip.visible);
    Stage::release(beside);
    tap(defence);
    // The press closes the tooltip of the defence skill, and no other may open in its place.
    tap(arena); // in the arena, a hero of grade 1 has no skill
    EXPECT_FALSE(tooltip.visible);
}

TEST_F(Tooltips, HeroStatsShowTheProgressOfTheLevel)
{
    const auto hero = HeroData::getHero(111);
    const auto panel = Classes::make<CUIStats>();
    const Clip& gauge = panel->part("instGuage");
    const TextField& text = gauge.part("instTxt");
    const DisplayObject& bar = gauge.part("instMask");

    // `exp` counts from the first level, while the text counts from the start of the current one:
    // level 2 begins at 46, so 46 is shown as 0 of 105. The bar slides from -300 when empty to 0
    // when full, hence half of the level, 23 of 46, gives -150. The highest level has no next goal
    // and shows no text.
    const std::tuple<int, int, const char*, double> cases[] = {
        {1, 23, "23/46", -150}, {2, 46, "0/105", -300}, {9999, 999999, "", 0}}; // the bar is full at the highest level
    for (const auto& [level, exp, shown, x] : cases) {
        hero->level = level;
        hero->exp = exp;
        // The panel gets only the model, so the level and the experience must be set on the
        // player's hero before.
        panel->BuildOn(hero->model());
        EXPECT_EQ(text.text(), shown);
        EXPECT_DOUBLE_EQ(bar.x, x) << level;
    }
}

} // namespace
