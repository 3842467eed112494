// Measures turning the pages of a list with 1000 pieces of equipment.

#include "bench.h"
#include "game/data/EquipData.h"
#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "platform/Clock.h"
#include "platform/Http.h"
#include "platform/Screen.h"
#include "platform/Stage.h"

namespace {

/// Returns pieces of many models, so that every page needs new pictures.
EquipData::EquipList equipment(int count)
{
    EquipData::EquipList pieces;
    // Ids run from 1 to 1000 and then start again, so models repeat once all have been used. At
    // least one of these ids needs a model, because the loop ends only when there are enough
    // pieces.
    for (int model = 1; int(pieces.size()) < count; model = model % 1000 + 1) {
        if (!EquipData::getModel(model)) continue;
        pieces.push_back(std::make_shared<Equip>());
        pieces.back()->equip_id = model;
        // The size already includes the new piece: the first gets level 2, the 39th level 40 and
        // the 40th level 1.
        pieces.back()->level = int(pieces.size()) % 40 + 1;
    }
    return pieces;
}

} // namespace

void benchLists(Screen& screen)
{
    constexpr double frame = 1000.0 / Stage::frames_per_second;
    constexpr int pieces = 1000;

    const auto list = Classes::make<CSlotAssetBundleEx>();
    Stage::root().add(list);
    list->Build(equipment(pieces));
    const DisplayObject& next = list->part("btn_arrow_next");
    // Starting at one frame keeps the reported lateness from falling below 0.
    double longest = frame;
    // The arrow's visibility ends the loop, so the number of pages needn't be known here.
    while (next.visible) {
        const Point arrow = next.toStage({10, 10});
        Stage::press(arrow);
        Stage::release(arrow);
        for (double slide = 0; slide < 600; slide += frame) {
            const auto show = [&] {
                Http::poll();
                Clock::turn(Clock::now() + frame);
                screen.draw(Stage::root());
            };
            longest = std::max(longest, milliseconds(show, 1));
        }
    }
    Stage::root().remove(*list);
    report("frames-late-while-turning-1000-pieces", longest / frame - 1, 1);
}
