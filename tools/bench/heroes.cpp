// Measures the hero page of a player with 500 heroes.

#include "bench.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/page/sub/HeroPage.h"
#include "platform/Screen.h"
#include "platform/Stage.h"

namespace {

// Fills the hero tables with generated heroes, then times the hero page with them. `own()` has to
// run before the page is loaded, and it also sets the hero limit of the player's VIP level to the
// same count. Grades, attack values and levels come from remainders of the id, so sorting has to
// move heroes around: hero 500 gets grade 3, attack 0 and level 21. Each measurement includes
// drawing the frame that shows the change.
void own(int count)
{
    std::string models = "<response><hero_model_list>", heroes = "<response><hero_list>";
    for (int id = 1; id <= count; ++id) {
        const std::string hero = std::to_string(id);
        models += "<hero_model><id>" + hero + "</id><name>Hero " + hero + "</name><type>Heaven</type><grade>" +
                  std::to_string(id % 6 + 1) + "</grade><image>hero/111</image><base_atk>" +
                  std::to_string(id * 7 % 100) + "</base_atk><max_enhance>3</max_enhance></hero_model>";
        heroes += "<hero><hero_id>" + hero + "</hero_id><level>" + std::to_string(id * 13 % 40 + 1) + "</level></hero>";
    }
    HeroData::initModel(Element::parse(models + "</hero_model_list></response>").root);
    HeroData::initList(Element::parse(heroes + "</hero_list></response>").root);
    GameData::initVip(Element::parse("<response><vip_model_list><vip_model><level>" +
                                     std::to_string(GameData::player->vip) + "</level><hero_max>" +
                                     std::to_string(count) + "</hero_max></vip_model></vip_model_list></response>")
                          .root);
}

} // namespace

void benchHeroPage(Screen& screen)
{
    constexpr double frame = 1000.0 / Stage::frames_per_second;
    constexpr int orders = 5;

    own(500);
    const auto untilDrawn = [&](const auto& change) {
        const auto show = [&] {
            change();
            screen.draw(Stage::root());
        };
        return milliseconds(show, 1);
    };
    report("milliseconds-to-open-500-heroes", untilDrawn([] { GameView::loadPage("hero"); }), 100);

    // The reference is kept across all five taps, so the page has to stay loaded until the last
    // one.
    const DisplayObject& btn_sort = Page::get<HeroPage>()->part("btn_sort");
    const auto changeOrder = [&] {
        const Point middle = btn_sort.toStage({20, 20});
        Stage::press(middle);
        Stage::release(middle);
    };
    // This starts at 0 and not at one frame, so the reported value can be below 1 if all sorts are
    // fast.
    double longest = 0;
    for (int order = 0; order < orders; ++order) longest = std::max(longest, untilDrawn(changeOrder));
    report("frames-to-sort-500-heroes", longest / frame, 1);
}
