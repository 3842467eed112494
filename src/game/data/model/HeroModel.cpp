/*
 * Reads hero kinds, tower upgrades, hero levels and training, and derives values from them. The
 * `setData` methods let the base fill the plain fields first, because the keys and defaults are
 * worked out from those. Names of hero types and of their branches come from one table, which
 * `HeroModel` and `HeroUpgradeModel` share through `textOf`.
 */
#include "game/data/model/HeroModel.h"

#include <algorithm>

#include "lib/L.h"
#include "lib/Number.h"
#include "lib/StringUtil.h"

namespace {

/// Text keys for the name of a hero type and the names of its two upgrade branches.
struct TypeTexts {
    const char *name, *branch_a, *branch_b;
};

const std::map<std::string, TypeTexts> types = {
    {"Heaven",
     {"UI_COMMON_TEXT_HERO_MODEL_HEAVEN", "UI_COMMON_TEXT_TOWER_NAME_HEAVEN_LIGHT",
      "UI_COMMON_TEXT_TOWER_NAME_HEAVEN_THUNDER"}},
    {"Dark",
     {"UI_COMMON_TEXT_HERO_MODEL_DARK", "UI_COMMON_TEXT_TOWER_NAME_DARK_ICE", "UI_COMMON_TEXT_TOWER_NAME_DARK_DARK"}},
    {"Nature",
     {"UI_COMMON_TEXT_HERO_MODEL_NATURE", "UI_COMMON_TEXT_TOWER_NAME_NATURE_POISON",
      "UI_COMMON_TEXT_TOWER_NAME_NATURE_WISP"}},
    {"Mortal",
     {"UI_COMMON_TEXT_HERO_MODEL_MORTAL", "UI_COMMON_TEXT_TOWER_NAME_MORTAL_GUARD",
      "UI_COMMON_TEXT_TOWER_NAME_MORTAL_CANNON"}},
};

// `text` selects which of the three keys to use. An unknown type gives an empty string.
std::string textOf(const std::string& type, const char* TypeTexts::*text)
{
    const auto texts = types.find(type);
    return texts == types.end() ? "" : L::g(texts->second.*text);
}

} // namespace

void HeroModel::setData(const Element& hero_model)
{
    Bean::setData(hero_model);
    // A document without materials leaves the present list alone; otherwise the new list replaces
    // it.
    if (const std::string materials = hero_model.text("rebirth_material"); !materials.empty()) {
        rebirth_material.clear();
        for (const std::string& material : StringUtil::split(materials, ","))
            rebirth_material.push_back(xml::integer(material));
    }
    for (std::size_t i = 0; i < skills.size(); ++i) {
        // The elements count from 1, so `skills[0]` comes from "skill1_data". A missing element
        // leaves its skill unchanged, while an id of 0 or less clears the name, image and
        // description.
        const Element data = hero_model.child(("skill" + std::to_string(i + 1) + "_data").c_str());
        if (!data) continue;
        const int skill = data.integer("id");
        skills[i] = skill > 0 ? Skill{skill, data.text("name"), data.text("image"), data.text("desc")} : Skill{skill};
    }
}

std::string HeroModel::figure() const
{
    // For "hero/zeus" the slash is at 4, so "/zeus" is appended to "figure". Without a slash,
    // `find` returns `npos`, which `substr` would reject with an exception; the minimum limits it
    // to the size, and the result is just "figure".
    return "figure" + image.substr(std::min(image.size(), image.find('/')));
}

std::string HeroModel::getTypeString() const
{
    return textOf(type, &TypeTexts::name);
}
std::string HeroModel::getATypeStr() const
{
    return textOf(type, &TypeTexts::branch_a);
}
std::string HeroModel::getBTypeStr() const
{
    return textOf(type, &TypeTexts::branch_b);
}

void HeroUpgradeModel::setData(const Element& hero_upgrade_model)
{
    Bean::setData(hero_upgrade_model);
    // Must follow the base call, which fills the three parts. Type "Dark", branch 1 and level 3
    // give "Dark13".
    key = makeKey(hero_type, sub_type, class_level);
}

std::string HeroUpgradeModel::makeKey(const std::string& hero_type, int sub_type, int class_level)
{
    return hero_type + std::to_string(sub_type) + std::to_string(class_level);
}

std::string HeroUpgradeModel::getTowerStr() const
{
    return textOf(hero_type, sub_type == 1 ? &TypeTexts::branch_a : &TypeTexts::branch_b);
}

void HeroLevelNumModel::setData(const Element& hero_level_model)
{
    constexpr int usual_book_exp = 100; // for servers that don't send `book_exp`

    Bean::setData(hero_level_model);
    // Also replaces a `book_exp` of 0 that the server did send.
    if (book_exp <= 0) book_exp = usual_book_exp;
}

int TrainModel::getExp(int seconds) const
{
    // Started ticks count in part: 90 seconds with a `tick_time` of 60 and a `tick_exp` of 10 give
    // 1.5 * 10 = 15. The conversion to `double` keeps that fraction, and a `tick_time` of 0 gives
    // 0 instead of a division by zero.
    return tick_time ? toInt32(double(seconds) / tick_time * tick_exp) : 0;
}
