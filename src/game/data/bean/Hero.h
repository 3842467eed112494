#pragma once

#include <array>
#include <memory>

#include "game/data/bean/RewardObject.h"
#include "lib/Bean.h"
#include "lib/RemainTimer.h"

struct EquipSetModel;
struct HeroModel;

/// A hero that the player owns; there is one of each kind at most.
struct Hero : Bean<Hero>, std::enable_shared_from_this<Hero>, RewardObject {
    enum Training { NoTraining, BasicTraining, RareTraining, SpecialTraining };

    int hero_id = 0; ///< of its model
    int level = 0, exp = 0, enhance = 0;
    int org_enhance = 0;              ///< before the action that brought this record
    int train_type = NoTraining;      ///< the kind that he is in
    int train_remain = 0;             ///< counted down by HeroTrainManager
    int sub_type1 = 0, sub_type2 = 0; ///< how far its tower lines A and B are upgraded
    int squad_idx = 0, power = 0;

    static constexpr auto nodes =
        fields<&Hero::hero_id, &Hero::level, &Hero::exp, &Hero::enhance, &Hero::org_enhance, &Hero::train_type,
               &Hero::train_remain, &Hero::sub_type1, &Hero::sub_type2, &Hero::squad_idx, &Hero::power>();

    static constexpr int slots = 6;

    std::array<int, slots> equip{}; ///< ids of the pieces that it wears

    void setData(const Element& hero);
    std::pair<int, int> which() const override { return {hero_id, 0}; }
    std::shared_ptr<const HeroModel> model() const;
    int getEquip(int slot) const;                    ///< slots count from 1
    int getCurrentSectionDeploy() const;             ///< 1 when it stands as a tower in the section that is shown
    int chkSetEquip(const EquipSetModel& set) const; ///< how many pieces of the set it wears
};

/// The temple's offers and counters, and the rest between two trainings.
struct PlayerHero : Bean<PlayerHero> {
    int recruit_count = 0, pupup_remain = 0, trainup_remain = 0;
    int friend_count = 0, rare_count = 0; ///< towards the next certain reward
    int friend_recruit_count = 0;

    static constexpr auto nodes =
        fields<&PlayerHero::recruit_count, &PlayerHero::pupup_remain, &PlayerHero::trainup_remain,
               &PlayerHero::friend_count, &PlayerHero::rare_count, &PlayerHero::friend_recruit_count>();

    static constexpr int rest_allowed = 1800; ///< the trainers go on while no more of their rest is left

    std::array<int, 6> pub{}; ///< the heroes on offer; 0: none
    RemainTimer trainup_updater;

    PlayerHero();
    void setData(const Element& player_hero);
    std::shared_ptr<const HeroModel> rareHero() const; ///< the first offer of grade 4 or more; null when there is none
    bool chkRareHero() const { return rareHero() != nullptr; }
    int friendSummons() const;   ///< that scrolls and friend points pay for
    int callsForNothing() const; ///< how many can be hired without gold
    bool trainersRest() const { return trainup_updater.count > rest_allowed; }
};
