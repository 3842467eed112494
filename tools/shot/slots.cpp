// Shows cells and cards in their different states, see `Looks`.

#include "Looks.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Rune.h"
#include "game/data/model/EventModels.h"
#include "game/display/CDrovutil.h"
#include "game/display/Slot/CSlotAsset.h"
#include "game/display/Slot/CSlotHero.h"
#include "game/display/Slot/CSlotHeroCur.h"

namespace {

// The lookups in the game data stand inside the lambda, so they run when it is called, not when
// this constant is initialised at program start. The same holds for the other constants here.
const Looks assets{"game.display.Slot.CSlotAsset", [](Sheet& sheet) {
                       using Count = CSlotAsset::Count;
                       // Makes a new cell for each call, so that no state carries over from one
                       // example to the next. None of the calls below passes a count, so all these
                       // cells use `Count::Owned`.
                       const auto add = [&](const CSlotAsset::Thing& thing, const char* caption,
                                            Count count = Count::Owned) {
                           const auto cell = Classes::make<CSlotAsset>();
                           // Set before the cell is built, so that `BuildOnObject` already finds
                           // the flag.
                           cell->shows_wearing = true;
                           cell->BuildOnObject(thing, count);
                           sheet.add(cell, caption);
                       };
                       const auto thing = [](const char* code) { return CDrovutil::GetObjectWithCode(code); };
                       // The limit includes 1008 and keeps the sheet short: piece 1008 gets a
                       // cell, piece 1009 doesn't. The temporary caption string lives until `add`
                       // returns.
                       for (const auto& piece : EquipData::getAllEquipList())
                           if (piece->id <= 1008) add(piece, ("piece " + std::to_string(piece->id)).c_str());
                       add(thing("i1*12"), "items");
                       add(thing("i34*3"), "packages");
                       add(thing("i2031*16"), "pieces");
                       add(thing("i1109*7"), "of a hero");
                       // Filled in by hand, so this example doesn't depend on the runes that the
                       // player has. The fields not set here keep their defaults.
                       const auto rune = std::make_shared<Rune>();
                       rune->rune_id = 3;
                       rune->count = 5;
                       add(rune, "runes");
                       // Steps through the enum as integers, both ends included. A resource type
                       // added between these two gets a cell here without further changes.
                       for (int type = RewardResource::Gold; type <= RewardResource::HeroResource; ++type)
                           add(std::make_shared<RewardResource>(type, 100), "amount");
                       add(HeroData::getHero(111), "a hero: none");
                       // These cells have a background but no content. They can't go through
                       // `add`, which always builds a thing.
                       for (int place = 1; place <= 6; ++place) {
                           const auto cell = Classes::make<CSlotAsset>();
                           cell->SetBg(place);
                           sheet.add(cell, "place");
                       }
                       const auto locked = Classes::make<CSlotAsset>(), stamped = Classes::make<CSlotAsset>();
                       locked->ShowLock();
                       sheet.add(locked, "locked");
                       // The stamp comes after the content, as a mark on a cell that is already
                       // built. The locked cell above has no content at all.
                       stamped->BuildOnObject(thing("i7*1"));
                       stamped->ShowStamp();
                       sheet.add(stamped, "collected");
                   }};

const Looks heroes{"game.display.Slot.CSlotHero", [](Sheet& sheet) {
                       using View = CSlotHero::View;
                       // Takes any callable, because the states come from different methods of the
                       // card. It runs `build` before it returns, so the lambdas below may capture
                       // local variables by reference.
                       const auto add = [&](const char* caption, const auto& build) {
                           const auto card = Classes::make<CSlotHero>();
                           build(*card);
                           sheet.add(card, caption);
                       };
                       for (const auto& hero : HeroData::getHeroList())
                           add("status", [&](CSlotHero& card) { card.BuildOn(hero, View::Status); });
                       const auto hero = HeroData::getHero(111);
                       add("material", [&](CSlotHero& card) { card.BuildOn(hero, View::Material); });
                       add("a kind", [&](CSlotHero& card) { card.BuildOnHeroModel(HeroData::getModel(212)); });
                       // Describes a required material, not a hero that the player owns. A
                       // positive `hero_id` would name a certain hero, and a negative one a grade:
                       // -4 accepts any hero of grade 4. With `hero_id` 0, `exp` holds the id of
                       // the lacking model, here 305, instead of experience.
                       const auto needed = [](int hero_id, int model) {
                           const auto entry = std::make_shared<Hero>();
                           entry->hero_id = hero_id;
                           entry->exp = model;
                           return entry;
                       };
                       add("missing", [&](CSlotHero& card) { card.BuildForMaterialList(needed(0, 305)); });
                       add("any of grade 4", [&](CSlotHero& card) { card.BuildForMaterialList(needed(-4, 0)); });
                       // Builds nothing, so the card stays as `Classes::make` returns it.
                       add("empty", [](CSlotHero&) {});
                       add("locked", [](CSlotHero& card) { card.ShowLock(); });
                   }};

const Looks card{"game.display.Slot.CSlotHeroCur", [](Sheet& sheet) {
                     // The event has to be in `GameData` before the cards are built, since they
                     // don't get it as an argument. It is global and stays set after this sheet is
                     // done.
                     const auto event = std::make_shared<HeroEventModel>();
                     event->hero_ids = "111,112";
                     GameData::hero_event = event;
                     const auto add = [&](const char* caption, const auto& build) {
                         // Hides the constant `card` that is being initialised here.
                         const auto card = Classes::make<CSlotHeroCur>();
                         build(*card);
                         sheet.add(card, caption);
                     };
                     for (const int hero_id : {111, 309})
                         add("the player's", [=](CSlotHeroCur& card) { card.BuildOnHero(HeroData::getHero(hero_id)); });
                     // Starts from the model, because there is no `Hero` record for a hero that
                     // the player doesn't own.
                     add("not owned", [](CSlotHeroCur& card) { card.BuildOnHeroModel(HeroData::getModel(305)); });
                     // The ids cover both cases of the event above: 111 and 112 are in its
                     // `hero_ids`, 206 isn't.
                     for (const int hero_id : {111, 112, 206})
                         add("in the collection",
                             [=](CSlotHeroCur& card) { card.BuildForCatalogue(HeroData::getModel(hero_id)); });
                     add("empty", [](CSlotHeroCur&) {});
                 }};

} // namespace
