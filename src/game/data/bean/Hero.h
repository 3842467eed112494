#pragma once

#include <array>
#include <memory>

#include "game/data/bean/RewardObject.h"
#include "lib/Bean.h"
#include "lib/RemainTimer.h"

struct EquipSetModel;
struct HeroModel;

/// A hero that the player owns. The player has at most one hero of each kind.
struct Hero : Bean<Hero>, std::enable_shared_from_this<Hero>, RewardObject {
    enum Training { NoTraining, BasicTraining, RareTraining, SpecialTraining };

    int hero_id = 0; ///< id of the kind of hero, see `HeroModel`
    int level = 0, exp = 0, enhance = 0;
    int org_enhance = 0;              ///< the old `enhance`: its value before the request that updated this record
    int train_type = NoTraining;      ///< the current training
    int train_remain = 0;             ///< seconds, counted down by `HeroTrainManager`
    int sub_type1 = 0, sub_type2 = 0; ///< levels of the hero's tower in the upgrade branches A and B
    int squad_idx = 0, power = 0;

    static constexpr auto nodes =
        fields<&Hero::hero_id, &Hero::level, &Hero::exp, &Hero::enhance, &Hero::org_enhance, &Hero::train_type,
               &Hero::train_remain, &Hero::sub_type1, &Hero::sub_type2, &Hero::squad_idx, &Hero::power>();

    static constexpr int slots = 6;

    std::array<int, slots> equip{}; ///< ids of the worn pieces

    void setData(const Element& hero);
    std::pair<int, int> which() const override { return {hero_id, 0}; }
    std::shared_ptr<const HeroModel> model() const;
    int getEquip(int slot) const;                    ///< slots start with 1
    int getCurrentSectionDeploy() const;             ///< 1 if the hero is a tower in the selected section
    bool isPlaced() const;                           ///< whether the hero is in the arena squad, or a tower anywhere
    int chkSetEquip(const EquipSetModel& set) const; ///< number of worn pieces of the set
};

/// The heroes whom the player can hire at the temple, and the counters and countdowns for summoning and training.
struct PlayerHero : Bean<PlayerHero> {
    int recruit_count = 0, pupup_remain = 0;
    RemainTimer trainup_remain; ///< cooldown of the trainers
    int friend_count = 0,       ///< progress towards the reward for friend summons
        rare_count = 0;         ///< progress towards the reward for rare summons
    int friend_recruit_count = 0;

    static constexpr auto nodes =
        fields<&PlayerHero::recruit_count, &PlayerHero::pupup_remain, &PlayerHero::trainup_remain,
               &PlayerHero::friend_count, &PlayerHero::rare_count, &PlayerHero::friend_recruit_count>();

    /// The longest cooldown, in seconds, at which the trainers still accept another training.
    static constexpr int rest_allowed = 1800;

    std::array<int, 6> pub{}; ///< ids of the heroes on offer; 0 for an empty place

    PlayerHero();
    void setData(const Element& player_hero);
    std::shared_ptr<const HeroModel> rareHero() const; ///< the offer of the highest grade; null if none is rare
    bool chkRareHero() const { return rareHero() != nullptr; }
    int friendSummons() const; ///< number of summons for which the player has enough scrolls or friend points
    int freeSummons() const;   ///< number of heroes that the player can get without paying gold
    bool trainersRest() const { return trainup_remain.count > rest_allowed; }
};
