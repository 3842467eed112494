/*
 * Completes stage, section and tower records from their XML elements. Each `setData` lets
 * `Bean::setData` read the plain fields first, then adds what the field list leaves out: a
 * computed key, parsed rewards and values from nested elements.
 */
#include "game/data/model/SectionModel.h"

#include "game/data/CReward.h"

namespace {

std::shared_ptr<CReward> rewardOf(const std::string& code)
{
    auto reward = std::make_shared<CReward>();
    reward->MakeDataWithCode(code);
    return reward;
}

} // namespace

void StageModel::setData(const Element& stage_model)
{
    Bean::setData(stage_model);
    // Section 3, type 1, idx 7 gives 30107. Keys stay distinct while type and idx are below 100.
    key = section_id * 10000 + type * 100 + idx;
    display_reward = rewardOf(stage_model.text("display_reward"));
}

void SectionModel::setData(const Element& section_model)
{
    Bean::setData(section_model);
    // The array counts from 0 but the nodes from 1, so `rewards[0]` comes from "reward1".
    for (std::size_t i = 0; i < rewards.size(); ++i)
        rewards[i] = rewardOf(section_model.text(("reward" + std::to_string(i + 1)).c_str()));
    const Element map = section_model.child("map");
    map_xml = StoredElement(map);
    map_image = map.text("image");
    // Places from an earlier load must not survive a second one.
    tower_map.clear();
    for (const Element& tower : map.child("tower_list").children("tower"))
        tower_map[tower.integer("idx")] = {tower.integer("x"), tower.integer("y"), tower.integer("sx"),
                                           tower.integer("sy")};
}

void TowerModel::setData(const Element& tower)
{
    Bean::setData(tower);
    const Element idle = tower.child("idle");
    idle_x = idle.integer("x");
    idle_y = idle.integer("y");
    idle_image = idle.text("image");
}
