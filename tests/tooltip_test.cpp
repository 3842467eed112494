// What opens when something is tapped: its text, its buttons, its place.

#include "OnlineTest.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Raid.h"
#include "game/display/CDrovutil.h"
#include "game/display/Tooltip/CTooltipAsset.h"
#include "game/display/Tooltip/CTooltipBox.h"
#include "game/display/Tooltip/CTooltipHero.h"
#include "platform/Button.h"
#include "platform/Leaves.h"

namespace {

/// A cell on the town's page, and what the tooltip says about it.
class Tooltips : public OnlineTest {
protected:
    Tooltips()
    {
        login();
        layer = std::make_shared<Container>();
        layer->x = 30; // as popups stand
        layer->y = 10;
        Stage::root().add(cell);
        Stage::root().add(layer);
        cell->x = 200;
        cell->y = 100;
    }

    template <class Kind>
    std::shared_ptr<Kind> make()
    {
        const auto tooltip = Classes::make<Kind>();
        tooltip->SetAddToMC(*layer);
        return tooltip;
    }

    static std::string buttons(const CTooltip& tooltip)
    {
        std::string names;
        for (const auto& child : tooltip.children())
            if (const auto* button = dynamic_cast<const Button*>(child.get()); button && button->visible)
                names += button->name.substr(4) + (button->enabled() ? " " : "- ");
        return names;
    }

    static std::string text(const CTooltip& tooltip)
    {
        const auto& box = static_cast<const Clip&>(*tooltip.children().front());
        return static_cast<const TextField&>(*box.findPart("text_desc")).text();
    }

    std::shared_ptr<Container> layer;
    std::shared_ptr<Area> cell = std::make_shared<Area>(100, 100);
};

TEST_F(Tooltips, OpenWhereTheScreenHasRoom)
{
    RaidRewardModel tier;
    tier.name = "Champion";
    const auto tooltip = make<CTooltipBox>();
    EXPECT_FALSE(tooltip->visible);
    tooltip->Show(*cell, tier);
    const double wide = tooltip->width(), high = tooltip->height();

    struct Case {
        Point middle, corner;
    };
    const Case cases[] = {{{250, 150}, {250, 150}},
                          {{1280 - wide, 720 - high}, {1280 - wide, 720 - high}}, // fits exactly
                          {{1281 - wide, 150}, {1281 - 2 * wide, 150}},
                          {{250, 721 - high}, {250, 721 - 2 * high}},
                          {{1250, 700}, {1250 - wide, 700 - high}}};
    for (const Case& it : cases) {
        cell->x = it.middle.x - 50;
        cell->y = it.middle.y - 50;
        tooltip->Show(*cell, tier);
        const Point corner = tooltip->toStage({0, 0});
        EXPECT_NEAR(corner.x, it.corner.x, 0.01) << it.middle.x << "," << it.middle.y;
        EXPECT_NEAR(corner.y, it.corner.y, 0.01) << it.middle.x << "," << it.middle.y;
    }
    tap(Point{1200, 690});
    EXPECT_FALSE(tooltip->visible) << "a tap on it hides it";
}

TEST_F(Tooltips, OfferWhatTheListAllows)
{
    const auto entry = [](const std::string& code) { return CDrovutil::GetObjectWithCode(code); };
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
    const Case cases[] = {
        {TypeTooltip::SELL, entry("i1*5"), "sell "},
        {TypeTooltip::NONE, entry("i1*5"), ""},
        {TypeTooltip::SELL, entry("i34*1"), "open "},
        {TypeTooltip::SELL, entry("i34*2"), "open openall "},
        {TypeTooltip::SELL, entry("i32*5"), "open "}, // one at a time
        {TypeTooltip::SELL, entry("i1109*9"), "sell "},
        {TypeTooltip::SELL, entry("i1109*10"), "sell trade "},
        {TypeTooltip::SELL, entry("i2031*10"), "sell trade "},
        {TypeTooltip::SELL, entry("i41*3"), ""},
        {TypeTooltip::SELL, piece(sword, 1), "sell "},
        {TypeTooltip::EQUIP_ENHANCE, piece(sword, 39), "equip_select_enhance imbue- equip_select_evolution- "},
        {TypeTooltip::EQUIP_ENHANCE, piece(god_sword, 40), "equip_select_enhance imbue equip_select_evolution "},
        {TypeTooltip::EQUIP_ENHANCE, piece(set_sword, 40), "equip_select_enhance imbue- equip_select_evolution- "},
    };
    const auto tooltip = make<CTooltipAsset>();
    for (const Case& it : cases) {
        tooltip->SetBelongToMC(it.offers);
        tooltip->Show(*cell, it.thing);
        EXPECT_TRUE(tooltip->visible);
        EXPECT_EQ(buttons(*tooltip), it.buttons) << text(*tooltip);
    }
}

} // namespace
