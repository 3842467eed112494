// The looks of the lists.

#include "Looks.h"
#include "game/data/EquipData.h"
#include "game/data/HeroData.h"
#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/Slot/CSlotHeroBundle.h"

namespace {

const Looks assets{"game.display.Slot.CSlotAssetBundleEx", [](Sheet& sheet) {
                       const auto pieces = EquipData::getAllEquipList();
                       const auto add = [&](std::size_t count, std::optional<int> places, const char* caption) {
                           const auto list = Classes::make<CSlotAssetBundleEx>();
                           list->Build(EquipData::EquipList(pieces.begin(), pieces.begin() + std::ptrdiff_t(count)),
                                       places);
                           sheet.add(list, caption);
                       };
                       add(std::min<std::size_t>(pieces.size(), 15), {}, "more than a page");
                       add(5, {}, "a part of one");
                       add(3, 7, "of seven places");
                   }};

const Looks heroes{"game.display.Slot.CSlotHeroBundle", [](Sheet& sheet) {
                       const auto all = HeroData::getHeroListWithNormal();
                       for (const auto view : {CSlotHero::View::Status, CSlotHero::View::Material}) {
                           const auto list = Classes::make<CSlotHeroBundle>();
                           list->view = view;
                           list->Build(all);
                           list->DisplaySelected(all[1]);
                           sheet.add(list);
                       }
                       const auto few = Classes::make<CSlotHeroBundle>();
                       few->Build({all[0]}, 2);
                       sheet.add(few, "of two places");
                   }};

} // namespace
