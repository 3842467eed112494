#pragma once

#include <set>
#include <string>

#include "lib/Bean.h"

struct Hero;

/// A kind of equipment.
struct EquipModel : Bean<EquipModel> {
    int id = 0;
    std::string image, name, desc;
    std::string equip_type; ///< "Weapon", "Helm", "Armor", "Gloves", "Clip" or "Shoes"
    std::string use_type;   ///< one digit each for Heaven, Dark, Nature and Mortal heroes: 1 if they can wear it
    int grade = 0;
    std::string enhance_material;
    int req_level = 0;
    int base_atk = 0, base_speed = 0, base_range = 0, base_hp = 0;
    double diff_atk = 0, diff_speed = 0, diff_range = 0, diff_hp = 0; ///< growth with each level
    int max_level = 0, is_set = 0;
    std::string talent_desc;
    int is_god = 0, is_material = 0;

    static constexpr auto nodes =
        fields<&EquipModel::id, &EquipModel::image, &EquipModel::name, &EquipModel::desc, &EquipModel::equip_type,
               &EquipModel::use_type, &EquipModel::grade, &EquipModel::enhance_material, &EquipModel::req_level,
               &EquipModel::base_atk, &EquipModel::base_speed, &EquipModel::base_range, &EquipModel::base_hp,
               &EquipModel::diff_atk, &EquipModel::diff_speed, &EquipModel::diff_range, &EquipModel::diff_hp,
               &EquipModel::max_level, &EquipModel::is_set, &EquipModel::talent_desc, &EquipModel::is_god,
               &EquipModel::is_material>();

    std::set<int> materialChkMap; ///< ids of the equipment that can be used as material for the evolution

    void setData(const Element& equip_model);
    bool chkMaterial(int model_id) const { return materialChkMap.contains(model_id); }
    bool chkUse(const Hero& hero) const;
    std::string getEquipTypeStr() const;
    int getEquipTypeInt() const; ///< sort key of the type
    int getSlot() const;         ///< the hero's slot for this equipment, starting with 1; 0 if none
    std::string getUseStr() const;
    int chkOnlyMaterial() const; ///< 1 if the equipment has no stats
};

/// The costs of an equipment level. They depend on the equipment's grade.
struct EquipLevelNumModel : Bean<EquipLevelNumModel> {
    int grade = 0, level = 0, next_exp = 0, upgrade_cost = 0, sell_cost = 0, imbue_cost = 0;

    static constexpr auto nodes =
        fields<&EquipLevelNumModel::grade, &EquipLevelNumModel::level, &EquipLevelNumModel::next_exp,
               &EquipLevelNumModel::upgrade_cost, &EquipLevelNumModel::sell_cost, &EquipLevelNumModel::imbue_cost>();

    static int makeKey(int grade, int level) { return level * 100 + grade; }
};

/// An additional effect that imbuing may give to a piece of equipment.
struct ImbueModel : Bean<ImbueModel> {
    int id = 0;
    std::string grade, type, type_str;

    static constexpr auto nodes =
        fields<&ImbueModel::id, &ImbueModel::grade, &ImbueModel::type, &ImbueModel::type_str>();

    std::string getName() const { return grade + " " + type_str; }
};

/// Pieces with an additional effect when worn together.
struct EquipSetModel : Bean<EquipSetModel> {
    int id = 0, equip1 = 0, equip2 = 0, equip3 = 0, equip4 = 0, equip5 = 0, equip6 = 0;
    std::string effect_desc;
    int max_count = 0; ///< number of pieces needed for the effect

    static constexpr auto nodes =
        fields<&EquipSetModel::id, &EquipSetModel::equip1, &EquipSetModel::equip2, &EquipSetModel::equip3,
               &EquipSetModel::equip4, &EquipSetModel::equip5, &EquipSetModel::equip6, &EquipSetModel::effect_desc,
               &EquipSetModel::max_count>();

    std::set<int> chk_map; ///< ids of the equipment in the set

    void initMap();
    bool chkEquipSet(int model_id) const { return chk_map.contains(model_id); }
};
