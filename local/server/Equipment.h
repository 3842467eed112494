#pragma once

#include <iterator>
#include <string>
#include <utility>

#include "Tables.h"

/// The equipment of heroes.
namespace Equipment {

/// The fields of a hero that contain equipment, each with the type of equipment that it accepts.
constexpr std::pair<const char*, const char*> places[] = {{"equip1", "Weapon"}, {"equip2", "Helm"},
                                                          {"equip3", "Armor"},  {"equip4", "Gloves"},
                                                          {"equip5", "Clip"},   {"equip6", "Shoes"}};

inline Record modelOf(const Record& piece)
{
    return Tables::find("EquipModelList", "id", piece["equip_id"]);
}

/// Whether the hero can wear the piece of equipment. Some pieces are only for heroes of certain races.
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
