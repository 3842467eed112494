#pragma once

#include <utility>

#include "Tables.h"

/// What heroes wear.
namespace Equipment {

/// A hero's places, and the type that each takes.
constexpr std::pair<const char*, const char*> places[] = {{"equip1", "Weapon"}, {"equip2", "Helm"},
                                                          {"equip3", "Armor"},  {"equip4", "Gloves"},
                                                          {"equip5", "Clip"},   {"equip6", "Shoes"}};

inline Record modelOf(const Record& piece)
{
    return Tables::find("EquipModelList", "id", piece["equip_id"]);
}

} // namespace Equipment
