#pragma once

#include <iterator>
#include <string>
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

/// Some pieces are made for one people.
inline bool mayWear(const Record& hero, const Record& piece)
{
    constexpr const char* types[] = {"Heaven", "Dark", "Nature", "Mortal"};
    const std::string allowed = modelOf(piece)["use_type"].text();
    const Record kind = Tables::find("HeroModelList", "id", hero["hero_id"]);
    for (std::size_t type = 0; type < std::size(types) && type < allowed.size(); ++type)
        if (kind.is("type", std::string(types[type]))) return allowed[type] == '1';
    return false;
}

} // namespace Equipment
