// Measures how long the client takes to store an answer's records, relative to parsing them. Also measures whether
// updating one hero takes longer if the player has many heroes.
#include <malloc.h>

#include <limits>
#include <map>

#include "bench.h"
#include "game/data/EquipData.h"
#include "game/data/HeroData.h"
#include "game/data/model/EquipModel.h"

namespace {

std::string listOf(const char* list, const char* row, int count, const std::string& fields)
{
    std::string text = std::string("<response><") + list + ">";
    for (int id = 1; id <= count; ++id)
        text += std::string("<") + row + "><id>" + std::to_string(id) + "</id><hero_id>" + std::to_string(id) +
                "</hero_id>" + fields + "</" + row + ">";
    return text + "</" + list + "></response>";
}

void benchFilling()
{
    const std::string text =
        listOf("equip_model_list", "equip_model", 10'000,
               "<image>equip/sword-1</image><name>Iron Sword</name><desc>Sharp</desc><equip_type>Weapon</equip_type>"
               "<use_type>1111</use_type><grade>3</grade><req_level>10</req_level><base_atk>12</"
               "base_atk><base_speed>1</base_speed>"
               "<base_range>2</base_range><base_hp>30</base_hp><diff_atk>0.5</diff_atk><diff_speed>0.1</diff_speed>"
               "<diff_range>0</diff_range><diff_hp>1.5</diff_hp><max_level>20</max_level><is_set>0</is_set><is_god>0</"
               "is_god>");
    const double parsing = milliseconds([&] { Element::parse(text); });
    const Element answer = Element::parse(text).root;
    const double filling = milliseconds([&] { EquipData::initModel(answer); });
    report("filling-10000-records-over-parsing", filling / parsing, 5);
}

void benchPatching()
{
    const auto patches = [](int heroes) {
        HeroData::initList(Element::parse(listOf("hero_list", "hero", heroes, "<level>3</level>")).root);
        const Element one = Element::parse("<hero><hero_id>7</hero_id><level>4</level></hero>").root;
        return milliseconds([&] {
            for (int i = 0; i < 1000; ++i) HeroData::updateOne(one);
        });
    };
    const double few = patches(10);
    report("patch-among-1000-heroes-over-10", patches(1000) / few, 2);
}

} // namespace

void benchData()
{
    // Keep freed memory in this process: getting it from the system again would take much longer than parsing.
    ::mallopt(M_MMAP_MAX, 0);
    ::mallopt(M_TRIM_THRESHOLD, std::numeric_limits<int>::max());
    benchFilling();
    benchPatching();
}
