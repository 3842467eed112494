#pragma once

#include <array>
#include <memory>
#include <string>

#include "game/data/bean/RewardObject.h"
#include "lib/Bean.h"
#include "lib/RemainTimer.h"

struct EquipModel;
struct Rune;

/// A piece of equipment that the player owns.
struct Equip : Bean<Equip>, RewardObject {
    int id = 0;
    int hero_id = 0;  ///< id of the hero who wears the piece; 0 if no hero wears it
    int equip_id = 0; ///< id of the kind of equipment, see `EquipModel`
    int level = 0;
    int enhance_level = 0,    ///< level of the piece's evolution
        enhance_exp = 0,      ///< experience towards the next evolution level
        enhance_exp_next = 0; ///< experience that the next evolution level requires
    int org_level = 0, sell_cost = 0, org_enhance_level = 0;
    int imbue_id = 0;
    double imbue_value = 0;
    std::string imbue_effect;

    static constexpr auto nodes =
        fields<&Equip::id, &Equip::hero_id, &Equip::equip_id, &Equip::level, &Equip::enhance_level, &Equip::enhance_exp,
               &Equip::enhance_exp_next, &Equip::org_level, &Equip::sell_cost, &Equip::org_enhance_level,
               &Equip::imbue_id, &Equip::imbue_value, &Equip::imbue_effect>();

    int count = 0; ///< number of pieces in a reward: 2 if the reward text is "e21*2"

    Equip() { level = 1; }
    std::pair<int, int> which() const override { return {equip_id, id}; }
    std::shared_ptr<const EquipModel> model() const;

    /// Return the stat that the piece would have with `more` additional levels.
    int atk_by_level(int more) const;
    int speed_by_level(int more) const;
    int range_by_level(int more) const;
    int hp_by_level(int more) const;
    int atk() const { return atk_by_level(0); }
    int speed() const { return speed_by_level(0); }
    int range() const { return range_by_level(0); }
    int hp() const { return hp_by_level(0); }

    std::string getFullImbueStr() const { return imbueText(" "); }
    std::string getFullImbueStrSe() const { return imbueText("\n"); }
    std::string getFullImbueStrHtml() const { return imbueText("<br/>"); }
    std::string getImbueBaseName() const;

private:
    std::string imbueText(const std::string& between) const;
};

/// The forge's success chance and cooldowns, and the equipped runes.
struct PlayerEquip : Bean<PlayerEquip> {
    int upgrade_prop = 0;
    int upgrade_prop_is_increase = 0; ///< 1 while the chance is rising
    RemainTimer upgrade_prop_remain, upgrade_delay_remain, imbue_delay_remain;

    static constexpr auto nodes =
        fields<&PlayerEquip::upgrade_prop, &PlayerEquip::upgrade_prop_remain, &PlayerEquip::upgrade_delay_remain,
               &PlayerEquip::upgrade_prop_is_increase, &PlayerEquip::imbue_delay_remain>();

    static constexpr int rune_slots = 7;

    std::array<int, rune_slots> runes{}; ///< rune id in each slot; 0 if the slot is empty

    PlayerEquip();
    void setData(const Element& player_equip);
    int getRuneId(int slot) const; ///< slots start with 1
    std::shared_ptr<Rune> getRune(int slot) const;
    std::string getEffect(int slot) const; ///< text of the rune's effect; empty if the slot is empty
    int getEquipedRuneCount() const;
};
