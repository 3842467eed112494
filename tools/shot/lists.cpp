// Shows lists in their different states, see `Looks`.

#include "Looks.h"
#include "game/data/AttackData.h"
#include "game/data/EquipData.h"
#include "game/data/HeroData.h"
#include "game/display/Slot/CSlotAssetBundleEx.h"
#include "game/display/Slot/CSlotEventDefenseRewardBundle.h"
#include "game/display/Slot/CSlotHeroBundle.h"
#include "game/display/Slot/CSlotRankBundle.h"

namespace {

// This object is there for its constructor, which files the lambda under the widget's name. The
// lambda runs later, when that widget is asked for, so it can read game data that isn't available
// yet while static objects are constructed.
const Looks assets{"game.display.Slot.CSlotAssetBundleEx", [](Sheet& sheet) {
                       const auto pieces = EquipData::getAllEquipList();
                       const auto add = [&](std::size_t count, std::optional<int> places, const char* caption) {
                           const auto list = Classes::make<CSlotAssetBundleEx>();
                           // Hands over a copy of the first `count` pieces, so `count` must not
                           // exceed `pieces.size()`.
                           list->Build(EquipData::EquipList(pieces.begin(), pieces.begin() + std::ptrdiff_t(count)),
                                       places);
                           sheet.add(list, caption);
                       };
                       // The minimum keeps the range inside the table if it has fewer than 15
                       // pieces. The two calls after it have fixed counts and need a table of at
                       // least five.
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
                           // Selects after `Build`, which gives the list its heroes. Index 1 needs
                           // two heroes in the table, and the short list below needs three.
                           list->DisplaySelected(all[1]);
                           sheet.add(list);
                       }
                       const auto few = Classes::make<CSlotHeroBundle>();
                       few->Build({all[0], all[1], all[2]}, 2);
                       sheet.add(few, "three on two places");
                   }};

const Looks rewards{"game.display.Slot.CSlotEventDefenseRewardBundle", [](Sheet& sheet) {
                        // Rank 0 stands for a player without a rank. The caption is chosen by the
                        // same number: 7 counts as true and 0 as false.
                        for (const int rank : {7, 0}) {
                            const auto list = Classes::make<CSlotEventDefenseRewardBundle>();
                            list->Build(AttackData::getRewardList(1), rank);
                            sheet.add(list, rank ? "the player is the seventh" : "the player takes no part");
                        }
                    }};

const Looks ranking{
    "game.display.Slot.CSlotRankBundle", [](Sheet& sheet) {
        struct Example {
            RankingData::Kind kind;
            const char* caption;
            std::int64_t ladder;
            double hero_ladder;
        };
        for (const Example& example : {Example{RankingData::Gold, "a league", 2'140'233, 0},
                                       Example{RankingData::Dungeon, "the dungeon", 148, 0},
                                       Example{RankingData::Heroes, "heroes", 0, 12'034'000'000}}) {
            RankingData::List rows;
            for (const char* name : {"Ann", "Wolfgang the Undefeated", "은하수기사", "Bo", "Mikhail", "Zoë"}) {
                const auto row = std::make_shared<BattlePlayer>();
                row->name = name;
                // `rows.size()` is still the index of this row, because the row is added last.
                // Indexes 0, 2 and 4 get a guild, the others an empty guild name.
                row->guild_name = rows.size() % 2 ? "" : "Lions";
                row->rank = int(rows.size()) + 1;
                // The rank starts at 1, so this never divides by zero. Integer division makes the
                // values fall down the list: 148 gives 148, 74, 49, 37, 29 and 24.
                row->ladder = example.ladder / row->rank;
                row->hero_ladder = example.hero_ladder;
                rows.push_back(row);
            }
            const auto list = Classes::make<CSlotRankBundle>();
            list->BuildOn(example.kind, rows);
            sheet.add(list, example.caption);
        }
    }};

} // namespace
