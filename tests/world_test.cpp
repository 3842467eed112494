// Tests of the world map: the road to a new section of the campaign, and travelling between sections.

#include <gmock/gmock.h>

#include "Hands.h"
#include "OnlineTest.h"
#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/BgPage.h"
#include "lib/L.h"
#include "lib/Xml.h"
#include "platform/Leaves.h"

namespace {

using testing::Contains;
using testing::Not;

class WorldMap : public OnlineTest {
protected:
    WorldMap() { login(); }
};

TEST_F(WorldMap, LeadsToANewPlace)
{
    for (const auto& [place, comes] : {std::pair{3, false}, {4, true}}) {
        const std::string number = std::to_string(place);
        GameData::player->last_section = place;
        ASSERT_EQ(AttackData::getSection(place), nullptr);
        GameView::loadPage("world");
        if (comes) receive("<section><section_id>" + number + "</section_id></section>");
        ASSERT_TRUE(untilShown("decide")) << comes;
        tap("btn_ok");
        ASSERT_TRUE(untilShown("frame")) << comes;
        EXPECT_EQ(AttackData::mSelectSectionId, place);
    }
}

/// The first move follows from the tutorial, so the map announces it instead of asking.
TEST_F(WorldMap, FirstMoveIsAnnouncedAndExplained)
{
    AttackData::initSection(Element::parse("<r><section_list><section><section_id>1</section_id><stage_reward>33333"
                                           "000000000000000</stage_reward></section></section_list></r>")
                                .root);
    GameData::player->last_section = 2;
    AttackData::mSelectSectionId = 1;
    GameView::loadPage("world");
    ASSERT_TRUE(untilShown("simple"));
    tap("btn_ok");
    ASSERT_TRUE(untilShown("frame"));
    EXPECT_EQ(AttackData::mSelectSectionId, 2);
    EXPECT_EQ(text("text_message"), L::g("UI_FRAME_TEXT_SIMPLE_POPUP_NEW_SECTION"));
}

TEST_F(WorldMap, ClosedMapAsksNothing)
{
    GameData::player->last_section = 3;
    GameView::loadPage("world");
    seconds(2); // until the clouds have parted and the road to the new section is being drawn
    GameView::loadPage("hero");
    seconds(10);
    EXPECT_EQ(shown().back(), "hero");
}

/// After its animation, a new section asks whether to travel there. If the player taps it earlier, or closes the map,
/// no question may stay open in the town.
TEST_F(WorldMap, NewPlaceAsksOnlyOnce)
{
    for (const bool travels : {true, false}) {
        const int place = travels ? 3 : 4;
        const std::string flag = "instSection_" + std::to_string(place - 1);
        GameData::player->last_section = place;
        GameView::loadPage("world");
        ASSERT_TRUE(until([&] { return canTap(flag); })) << "the animation must begin";
        tap(travels ? flag : "btn_close");
        seconds(1.5); // until the animation would have ended
        if (travels) tap("btn_ok");
        ASSERT_TRUE(untilShown("frame"));
        EXPECT_THAT(shown(), Not(Contains("decide"))) << travels;
        EXPECT_EQ(AttackData::mSelectSectionId, 3);
    }
}

/// The land's picture must arrive, although the first requests for it fail.
TEST_F(WorldMap, TravellingShowsTheOtherLand)
{
    const Bitmap& land = Page::get<BgPage>()->part("instBg");
    ASSERT_TRUE(until([&] { return land.picture() != nullptr; }));
    const auto left = land.picture();
    spoil("resource/images/" + AttackData::getSectionModel(1)->image + ".jpg", "status", 3);
    GameView::loadPage("world");
    tap("instSection_0");
    ASSERT_TRUE(untilShown("decide"));
    tap("btn_ok");
    EXPECT_TRUE(until([&] { return land.picture() != left; }));
}

TEST_F(WorldMap, TapOnAPlaceTravelsThere)
{
    GameView::loadPage("world");
    tap("instSection_0");
    ASSERT_TRUE(untilShown("decide"));
    tap("btn_ok");
    ASSERT_TRUE(untilShown("frame"));
    EXPECT_EQ(AttackData::mSelectSectionId, 1);
}

TEST_F(WorldMap, EventIsVisibleFromEveryPlace)
{
    for (const int place : {1, 6, 30, 50, 64}) {
        GameData::player->last_section = AttackData::mSelectSectionId = place;
        GameView::loadPage("world");
        seconds(2); // until the clouds have parted
        EXPECT_TRUE(canTap("instWorldMap_0.instEventSection1.btn")) << place;
        EXPECT_TRUE(canTap("instSection_" + std::to_string(place - 1))) << place;
    }
}

TEST_F(WorldMap, PlacesOfUnknownLandsHaveALandmark)
{
    for (const auto& [map, landmark] : {std::pair{"map/02-mill", "landmark/mill"},
                                        {"map/02-moon", "landmark/unknown"},
                                        {"map/04", "landmark/unknown"},
                                        {"", "landmark/unknown"}}) {
        writable(AttackData::getSectionModel(1)).map_image = map;
        GameView::loadPage("world");
        const auto* mark = dynamic_cast<const Panel*>(Hands::find("instSection_0.landmark"));
        ASSERT_NE(mark, nullptr) << map;
        EXPECT_EQ(mark->look(), landmark) << map;
        GameView::loadPage("frame");
    }
}

} // namespace
