/*
 * Sends the player's changes to their heroes to the game server: equipment, dismissal, rebirth and
 * tower upgrades. The methods keep no state and change no hero themselves; where the outcome
 * matters, a callback looks the hero up again in HeroData. Dismissal and rebirth use up heroes, so
 * both pass levelsOf() along as a check.
 */
#include "game/logic/HeroLogic.h"

#include <algorithm>

#include "game/Ui.h"
#include "game/data/AttackData.h"
#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Pvp.h"
#include "game/logic/Action.h"
#include "game/logic/GameServer.h"
#include "lib/L.h"

namespace {

/// Returns a function for `Action::onlyIfSame()`.
auto levelsOf(const std::vector<int>& hero_ids)
{
    // The ids are captured by value, because the returned function outlives the reference
    // parameter.
    return [hero_ids] {
        std::vector<std::pair<int, int>> levels;
        // A hero who is gone adds no entry, so the list becomes shorter and differs from an
        // earlier one.
        for (const int id : hero_ids)
            if (const auto hero = HeroData::getHero(id)) levels.emplace_back(hero->level, hero->enhance);
        return levels;
    };
}

} // namespace

void HeroLogic::requestHeroData()
{
    Question("hero/HeroData").inBackground().send();
}

void HeroLogic::equip(int hero_id, int equip_id)
{
    Action("hero/doEquip").with("hero_id", hero_id).with("equip_id", equip_id).send();
}

void HeroLogic::unequip(int hero_id, int order)
{
    Action("hero/doUnequip").with("hero_id", hero_id).with("order", order).send();
}

void HeroLogic::autoEquip(int hero_id)
{
    Action("hero/doAutoEquip").with("hero_id", hero_id).quest("AutoEquipCount").send([hero_id] {
        const auto hero = HeroData::getHero(hero_id);
        // A piece worn before the request counts too: slots 0, 7, 0 give the success message,
        // while 0, 0, 0 or a missing hero give the other one.
        const bool is_equipped = hero && std::ranges::any_of(hero->equip, [](int piece) { return piece > 0; });
        ui().toast(L::g(is_equipped ? "UI_AUTO_EQUIP_TOAST_TEXT_MSG_COMPLETE_AUTO_EQUIP"
                                    : "UI_CONST_MESSAGE_TEXT_MSG_no_unequiped_equip"));
    });
}

void HeroLogic::unequipAll(int hero_id)
{
    Action("hero/doUnequipAll").with("hero_id", hero_id).send([] {
        ui().toast(L::g("UI_EMPTY_EQUIP_TOAST_TEXT_MSG_COMPLETE_EMPTY_EQUIP"));
    });
}

void HeroLogic::fire(int hero_id)
{
    Action("hero/doFire")
        .with("hero_id", hero_id)
        .onlyIfSame(levelsOf({hero_id}))
        .storing({.removes = {"hero"}})
        .send();
}

void HeroLogic::rebirth(int hero_id, const std::vector<int>& material_ids, Then<const std::shared_ptr<Hero>&> reborn)
{
    // Both values are read before the request, because the rebirth turns this hero into another
    // one. The hero must have a model, since the pointer is used untested.
    const bool is_in_squad = GameData::player_pvp.chkEquip(hero_id);
    const int result = HeroData::getModel(hero_id)->rebirth_hero;
    const auto finish = [is_in_squad, result, reborn = std::move(reborn)] {
        if (is_in_squad) GameServer::renewGame(); // the answer doesn't contain the arena squad, which has changed
        if (const auto hero = HeroData::getHero(result)) reborn(hero);
    };
    Action("hero/doRebirth")
        .with("hero_id", hero_id)
        .with("material_id", material_ids)
        .onlyIfSame(levelsOf(material_ids))
        .storing({.removes = {"hero_list"}}) // the heroes that were used up
        .quest("HeroRrbirthCount")
        .send(finish);
}

void HeroLogic::upgrade(int hero_id, int branch, Then<> upgraded)
{
    Action("hero/doUpgrade")
        .with("hero_id", hero_id)
        .with("sub_type", branch)
        .quest("TowerUpgradeCount")
        .send(std::move(upgraded));
}
