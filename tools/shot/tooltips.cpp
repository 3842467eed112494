// Shows tooltips, and panels about heroes, in their different states, see `Looks`.

#include "Looks.h"
#include "game/data/AttackData.h"
#include "game/data/CReward.h"
#include "game/data/EquipData.h"
#include "game/data/HeroData.h"
#include "game/data/PvpData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Raid.h"
#include "game/data/bean/Rune.h"
#include "game/data/model/SectionModel.h"
#include "game/display/CDrovutil.h"
#include "game/display/Hero/CSlotSkillBundle.h"
#include "game/display/Hero/CUIStats.h"
#include "game/display/Tooltip/CTooltipAsset.h"
#include "game/display/Tooltip/CTooltipBox.h"
#include "game/display/Tooltip/CTooltipHero.h"
#include "game/display/Tooltip/CTooltipSkill.h"
#include "platform/Leaves.h"

namespace {

// The area that the tooltips are shown for. Only the sheet of `CTooltipBox` makes its own areas,
// because there the position matters.
const Area cell(100, 100);

// Returns the tooltip without adding it to a sheet, so that the caller can give the caption. Takes
// the base type `RewardObject`, so pieces of equipment, runes and amounts all fit.
std::shared_ptr<CTooltipAsset> asset(TypeTooltip offers, const std::shared_ptr<RewardObject>& thing)
{
    const auto tooltip = Classes::make<CTooltipAsset>();
    // Has to come before `Show`, so that the tooltip knows where it belongs when it builds its
    // content.
    tooltip->SetBelongToMC(offers);
    tooltip->Show(cell, thing);
    return tooltip;
}

// Sets only the id. The count keeps its default, unlike that of the rune among the cells.
std::shared_ptr<Rune> rune()
{
    const auto rune = std::make_shared<Rune>();
    rune->rune_id = 3;
    return rune;
}

const Looks assets{
    "game.display.Tooltip.CTooltipAsset", [](Sheet& sheet) {
        const auto piece = [](int id) { return EquipData::getEquip(id); };
        const auto thing = [](const char* code) { return CDrovutil::GetObjectWithCode(code); };
        sheet.add(asset(TypeTooltip::NONE, piece(1001)), "worn, of a set");
        sheet.add(asset(TypeTooltip::EQUIP_ENHANCE, piece(1004)), "in the forge");
        sheet.add(asset(TypeTooltip::EQUIP, piece(1005)), "for a hero");
        // This tooltip and the next three share `SELL`, so the differences between them come from
        // the thing alone.
        sheet.add(asset(TypeTooltip::SELL, piece(1006)), "in the storage");
        sheet.add(asset(TypeTooltip::SELL, thing("i34*3")), "packages");
        sheet.add(asset(TypeTooltip::SELL, thing("i2031*16")), "enough pieces of equipment");
        sheet.add(asset(TypeTooltip::SELL, thing("i1109*7")), "pieces of a hero");
        sheet.add(asset(TypeTooltip::NONE, thing("i1*5")), "an item as a reward");
        sheet.add(asset(TypeTooltip::RUNE_SELECT_ENTRY, rune()), "a rune");
        sheet.add(asset(TypeTooltip::NONE, std::make_shared<RewardResource>(RewardResource::Gold, 12500)), "an amount");
    }};

const Looks heroes{"game.display.Tooltip.CTooltipHero", [](Sheet& sheet) {
                       // `model_id` matters only if the player has no hero with this id. The calls
                       // for heroes that are expected to exist pass 0.
                       const auto add = [&](TypeTooltip offers, int hero_id, int model_id, const char* caption) {
                           auto hero = HeroData::getHero(hero_id);
                           // `getHero` returns null for an id that the player doesn't own, and
                           // also for the ids 0 and -4, which stand for requirements. Then an
                           // entry is made like those in a list of materials: for the last call
                           // below, `hero_id` is 0 and `exp` holds the model id 112.
                           if (!hero) {
                               hero = std::make_shared<Hero>();
                               hero->hero_id = hero_id;
                               hero->exp = model_id;
                           }
                           const auto tooltip = Classes::make<CTooltipHero>();
                           // As in `asset`, this has to come before `Show`.
                           tooltip->SetBelongToMC(offers);
                           tooltip->Show(cell, hero);
                           sheet.add(tooltip, caption);
                       };
                       add(TypeTooltip::HERO_SELECT_MAPEDIT, 111, 0, "to be placed");
                       add(TypeTooltip::HERO_CHANGE_ENTRY, 211, 0, "in the squad");
                       add(TypeTooltip::HERO_CHANGE_MATERIAL, 309, 0, "a chosen material");
                       // The negative id stands for a grade: any hero of grade 4 will do.
                       add(TypeTooltip::HERO_CHANGE_MATERIAL, -4, 0, "any of a grade");
                       add(TypeTooltip::HERO_CHANGE_MATERIAL, 0, 112, "one that is lacking");
                   }};

const Looks skill{"game.display.Tooltip.CTooltipSkill", [](Sheet& sheet) {
                      const auto tooltip = Classes::make<CTooltipSkill>();
                      // Needs a model 111 with at least one skill, since neither is checked before
                      // the access.
                      tooltip->Show(cell, HeroData::getModel(111)->skills[0], true);
                      sheet.add(tooltip);
                  }};

const Looks box{"game.display.Tooltip.CTooltipBox", [](Sheet& sheet) {
                    // One tier serves all four tooltips, so they differ only in their place.
                    RankTier tier;
                    tier.name = "Champion";
                    tier.reward_desc = "3 Golden Stars, 10 Hourglasses";
                    // The areas touch the corners of a screen of 1280 by 720: 1180 + 100 = 1280
                    // and 620 + 100 = 720. The first element has to name `Point`, because the
                    // compiler can't deduce the type of the list from bare braces.
                    for (const Point& place : {Point{0, 0}, {1180, 0}, {0, 620}, {1180, 620}}) {
                        Area icon(100, 100);
                        icon.x = place.x;
                        icon.y = place.y;
                        const auto tooltip = Classes::make<CTooltipBox>();
                        tooltip->Show(icon, tier);
                        sheet.add(tooltip, "in a corner of the screen");
                    }
                }};

const Looks league_reward{"game.display.Tooltip.CTooltipLeagueReward", [](Sheet& sheet) {
                              const auto tooltip = Classes::make<CTooltipLeagueReward>();
                              // The reward list for 1 must have an entry, because `front` has no
                              // defined result for an empty container.
                              tooltip->Show(cell, *PvpData::getRewardList(1).front());
                              sheet.add(tooltip);
                          }};

const Looks monster{"game.display.Tooltip.CTooltipMonster", [](Sheet& sheet) {
                        // Each id needs a model in `AttackData`, because the result is
                        // dereferenced without a check. This applies to any id added here.
                        for (const int id : {1, 17, 33}) {
                            const auto tooltip = Classes::make<CTooltipMonster>();
                            tooltip->Show(cell, *AttackData::getMonsterModel(id));
                            sheet.add(tooltip);
                        }
                    }};

const Looks stats{"game.display.Hero.CUIStats", [](Sheet& sheet) {
                      // The panel is built from the model, so it also works for heroes that the
                      // player doesn't own.
                      for (const int hero_id : {111, 309, 403, 206}) {
                          const auto panel = Classes::make<CUIStats>();
                          panel->BuildOn(HeroData::getModel(hero_id));
                          // The caption follows the player's data: it changes by itself when a
                          // hero is added there or removed.
                          sheet.add(panel, HeroData::getHero(hero_id) ? "owned" : "not owned");
                      }
                      // Shows hero 111 again, so that this panel can be compared with the first
                      // one above. It takes the model itself, not a pointer, so the model must
                      // exist.
                      const auto base = Classes::make<CUIStatsDictionary>();
                      base->BuildOn(*HeroData::getModel(111));
                      sheet.add(base, "in the collection book");
                  }};

const Looks skills{"game.display.Hero.CSlotSkillBundle", [](Sheet& sheet) {
                       for (const int hero_id : {111, 206, 101}) {
                           const auto row = Classes::make<CSlotSkillBundle>();
                           row->Build(HeroData::getModel(hero_id));
                           // Reads the name through the pointer, so each id in the list needs a
                           // model.
                           sheet.add(row, HeroData::getModel(hero_id)->name);
                       }
                   }};

} // namespace
