/*
 * Turns the type names of heroes and equipment into translated texts: each function passes its own
 * table of text keys to a shared lookup.
 */
#include "game/data/KindNames.h"

#include <map>

#include "lib/L.h"

namespace {

// The match is exact, including upper and lower case. A new type needs a row in the caller's
// table, or else its name stays empty on the screen.
std::string textOf(const std::map<std::string, const char*>& keys, const std::string& name)
{
    const auto key = keys.find(name);
    return key == keys.end() ? "" : L::g(key->second);
}

} // namespace

std::string heroTypeName(const std::string& hero_type)
{
    return textOf({{"Heaven", "UI_COMMON_TEXT_HERO_TYPE_HEAVEN"},
                   {"Nature", "UI_COMMON_TEXT_HERO_TYPE_NATURE"},
                   {"Mortal", "UI_COMMON_TEXT_HERO_TYPE_MORTAL"},
                   {"Dark", "UI_COMMON_TEXT_HERO_TYPE_DARK"}},
                  hero_type);
}

std::string equipTypeName(const std::string& equip_type)
{
    return textOf({{"Weapon", "UI_COMMON_TEXT_EQUIP_TYPE_WEAPON"},
                   {"Helm", "UI_COMMON_TEXT_EQUIP_TYPE_HELM"},
                   {"Armor", "UI_COMMON_TEXT_EQUIP_TYPE_ARMOR"},
                   {"Gloves", "UI_COMMON_TEXT_EQUIP_TYPE_GLOVES"},
                   {"Clip", "UI_COMMON_TEXT_EQUIP_TYPE_CLIP"},
                   {"Shoes", "UI_COMMON_TEXT_EQUIP_TYPE_SHOES"}},
                  equip_type);
}
