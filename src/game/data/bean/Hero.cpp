/*
 * Fills the records of owned heroes and of the temple's offers, and answers questions about them.
 * Most answers combine ids in the record with the lists in `HeroData`, `EquipData`, `AttackData`
 * and `ItemData`, so they depend on what those hold at the time of the call.
 */
#include "game/data/bean/Hero.h"

#include <algorithm>

#include "game/Config.h"
#include "game/control/HeroTrainManager.h"
#include "game/data/AttackData.h"
#include "game/data/EquipData.h"
#include "game/data/FriendData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/Refresh.h"
#include "game/data/Value.h"

void Hero::setData(const Element& hero)
{
    Bean::setData(hero);
    // The attributes count from "equip1" to "equip6", the array from 0 to 5.
    for (int slot = 0; slot < slots; ++slot) equip[slot] = hero.integer(("equip" + std::to_string(slot + 1)).c_str());
    const auto shared = weak_from_this().lock(); // null for a temporary record, which needs no countdown
    if (shared && train_remain > 0) HeroTrainManager::getManager().addHeroTrain(shared);
}

std::shared_ptr<const HeroModel> Hero::model() const
{
    return HeroData::getModel(hero_id);
}
int Hero::getEquip(int slot) const
{
    return slot >= 1 && slot <= slots ? equip[slot - 1] : 0;
}

int Hero::getCurrentSectionDeploy() const
{
    const auto section = AttackData::getSection(AttackData::mSelectSectionId);
    // The result of `&&` is a bool, so this returns 1 or 0, and 0 if no section is found.
    return section && section->getValidHero(hero_id);
}

bool Hero::isPlaced() const
{
    return squad_idx > 0 || AttackData::hasTower(hero_id);
}

int Hero::chkSetEquip(const EquipSetModel& set) const
{
    return int(std::count_if(equip.begin(), equip.end(), [&](int id) {
        // `id` denotes the owned piece, whereas the set is checked against the kind, `equip_id`.
        // Empty slots and pieces that aren't found don't count.
        const auto piece = id > 0 ? EquipData::getEquip(id) : nullptr;
        return piece && set.chkEquipSet(piece->equip_id);
    }));
}

PlayerHero::PlayerHero()
{
    refreshAtEnd(trainup_remain, Refresh::Trainers);
}

void PlayerHero::setData(const Element& player_hero)
{
    Bean::setData(player_hero);
    for (std::size_t slot = 0; slot < pub.size(); ++slot)
        pub[slot] = player_hero.integer(("pub" + std::to_string(slot + 1)).c_str());
}

std::shared_ptr<const HeroModel> PlayerHero::rareHero() const
{
    std::shared_ptr<const HeroModel> best;
    for (const int hero_id : pub)
        if (const auto model = HeroData::getModel(hero_id); model && model->isRare())
            if (!best || model->grade > best->grade) best = model;
    return best;
}

int PlayerHero::friendSummons() const
{
    const int price = Value::getInt("ValueReqFriendSummon");
    // The check of the price prevents a division by zero. Points that don't cover a whole summon
    // are ignored: 250 points at a price of 100 give 2.
    return ItemData::getItemCountByKey(Config::RECRUIT1_ITEM_KEY) +
           (price > 0 ? FriendData::playerMirrin.friend_point / price : 0);
}

int PlayerHero::freeSummons() const
{
    const bool is_anybody_there = std::ranges::any_of(pub, [](int hero_id) { return hero_id > 0; });
    // The offers add 1 in total, however many places are filled. Each difference is kept from
    // going below 0, so that a used-up allowance doesn't reduce the others: a limit of 1 and a
    // count of 3 give 0, not -2.
    return is_anybody_there + std::max(0, Value::getInt("MaxRecruitFree") - recruit_count) +
           std::max(0, Value::getInt("MaxFriendRecruitFree") - friend_recruit_count) +
           ItemData::getItemCountByKey(Config::RECRUIT3_ITEM_KEY) + friendSummons();
}
