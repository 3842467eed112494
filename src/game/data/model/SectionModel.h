#pragma once

#include <array>
#include <map>
#include <memory>
#include <string>

#include "lib/Bean.h"

class CReward;

/// A battle of a section.
struct StageModel : Bean<StageModel> {
    int section_id = 0, idx = 0;
    int type = 0; ///< 1: normal or elite; otherwise advanced
    int gold = 0, medal = 0, exp = 0, is_boss = 0;
    int mon1 = 0, mon2 = 0, mon3 = 0, mon4 = 0;

    static constexpr auto nodes = fields<&StageModel::section_id, &StageModel::idx, &StageModel::type,
                                         &StageModel::gold, &StageModel::medal, &StageModel::exp, &StageModel::is_boss,
                                         &StageModel::mon1, &StageModel::mon2, &StageModel::mon3, &StageModel::mon4>();

    int key = 0;
    std::shared_ptr<CReward> display_reward;

    void setData(const Element& stage_model);
};

/// A section of the world map.
struct SectionModel : Bean<SectionModel> {
    int id = 0, area_id = 0, stage_count = 0;
    std::string name, image;
    /// Stars needed for each reward.
    int reward1_req_count = 0, reward2_req_count = 0, reward3_req_count = 0, reward4_req_count = 0;
    int total_req_count = 0;

    static constexpr auto nodes =
        fields<&SectionModel::id, &SectionModel::area_id, &SectionModel::stage_count, &SectionModel::name,
               &SectionModel::image, &SectionModel::reward1_req_count, &SectionModel::reward2_req_count,
               &SectionModel::reward3_req_count, &SectionModel::reward4_req_count, &SectionModel::total_req_count>();

    /// A place where a tower may stand.
    struct TowerPlace {
        int x = 0, y = 0, sx = 0, sy = 0;
    };

    std::array<std::shared_ptr<CReward>, 4> rewards;
    StoredElement map_xml; ///< the map with its routes, for battles and for the people in the town
    std::string map_image;
    std::map<int, TowerPlace> tower_map;
    std::map<int, std::shared_ptr<const StageModel>> stage_map, ah_stage_map; ///< by number

    void setData(const Element& section_model);
    void addStage(std::shared_ptr<const StageModel> stage) { stage_map[stage->idx] = std::move(stage); }
    void addAhStage(std::shared_ptr<const StageModel> stage) { ah_stage_map[stage->idx] = std::move(stage); }
    int GetTowerPosCount() const { return int(tower_map.size()); }
};

/// A monster, as the attack screen shows it.
struct MonsterModel : Bean<MonsterModel> {
    int id = 0;
    std::string image, name, detail;

    static constexpr auto nodes =
        fields<&MonsterModel::id, &MonsterModel::image, &MonsterModel::name, &MonsterModel::detail>();
};

/// The pictures of a tower in the town, and their positions.
struct TowerModel : Bean<TowerModel> {
    int key = 0;
    std::string image;
    int center_y = 0, shot_x = 0, shot_y = 0;
    std::string base_shot;

    static constexpr auto nodes = fields<&TowerModel::key, &TowerModel::image, &TowerModel::center_y,
                                         &TowerModel::shot_x, &TowerModel::shot_y, &TowerModel::base_shot>();

    int idle_x = 0, idle_y = 0;
    std::string idle_image;

    void setData(const Element& tower);
};
