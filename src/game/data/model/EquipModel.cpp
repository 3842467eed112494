/*
 * Answers questions about a kind of equipment: who can wear it, in which slot, and what it can be
 * evolved with. `setData` reads the fields and then derives the set of materials from them. The
 * type's name is turned into a number by its position in one of two lists, one for sorting and one
 * for slots.
 */
#include "game/data/model/EquipModel.h"

#include <algorithm>
#include <array>

#include "game/data/KindNames.h"
#include "game/data/bean/Hero.h"
#include "game/data/model/HeroModel.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

namespace {

/// The races, in the order of the digits in `EquipModel::use_type`: "1000" is for Heaven heroes only.
constexpr std::array users = {"Heaven", "Dark", "Nature", "Mortal"};
constexpr std::array types = {"Weapon", "Helm", "Armor", "Gloves", "Shoes", "Clip"};
// Differs from `types` in the last two entries: "Shoes" sorts as 5 but goes into slot 6, and
// "Clip" the other way round.
constexpr std::array slots = {"Weapon", "Helm", "Armor", "Gloves", "Clip", "Shoes"}; ///< in the order of a hero's slots

int numberIn(const std::array<const char*, 6>& names, const std::string& name)
{
    // Counts from 1. An unknown name gives 7, one more than the last position.
    return int(std::find(names.begin(), names.end(), name) - names.begin()) + 1;
}

} // namespace

void EquipModel::setData(const Element& equip_model)
{
    Bean::setData(equip_model);
    // Drops the ids from an earlier call, even if the new document has no materials.
    materialChkMap.clear();
    if (enhance_material.empty()) return;
    for (const std::string& material : StringUtil::split(enhance_material, ","))
        materialChkMap.insert(xml::integer(material));
}

bool EquipModel::chkUse(const Hero& hero) const
{
    const auto model = hero.model();
    // Without a model the loop doesn't run, and the hero can't wear the equipment. The same holds
    // for a type whose digit is missing from a short `use_type`.
    for (std::size_t i = 0; model && i < users.size() && i < use_type.size(); ++i)
        if (model->type == users[i]) return use_type[i] == '1';
    return false;
}

std::string EquipModel::getEquipTypeStr() const
{
    return equipTypeName(equip_type);
}

int EquipModel::getEquipTypeInt() const
{
    return numberIn(types, equip_type);
}

int EquipModel::getSlot() const
{
    // With six slots, the remainder turns the 7 for an unknown type into 0 and leaves 1 to 6 as
    // they are.
    return numberIn(slots, equip_type) % (Hero::slots + 1);
}

std::string EquipModel::getUseStr() const
{
    if (use_type == "1111") return L::g("UI_EQUIP_MESSAGE_TEXT_USE_TYPE_ALL");
    std::string names;
    for (std::size_t i = 0; i < users.size() && i < use_type.size(); ++i)
        if (use_type[i] == '1') names += (names.empty() ? "" : ", ") + heroTypeName(users[i]);
    return names;
}

int EquipModel::chkOnlyMaterial() const
{
    return !base_atk && !base_hp && !base_range && !base_speed;
}

void EquipSetModel::initMap()
{
    // The ids must have been read before this runs. Members of 0 are unused places in the set.
    for (const int member : {equip1, equip2, equip3, equip4, equip5, equip6})
        if (member > 0) chk_map.insert(member);
}
