#pragma once

#include <string>
#include <vector>

#include "Bullets.h"

namespace defence {

/// A hero as the server sends it into a battle.
struct Hero : Bean<Hero> {
    int idx = 0; ///< the place of its tower
    std::string name, image, hero_type, skill_name, skill_image;
    int sub_type = 0, tower_level = 0, skill_id = 0;
    double atk = 0;      ///< what one attack of the tower does
    double hero_atk = 0; ///< what its skill multiplies
    double speed = 0;    ///< attacks in 1,000 frames
    double range = 0;    ///< squared

    static constexpr auto nodes =
        fields<&Hero::idx, &Hero::name, &Hero::image, &Hero::hero_type, &Hero::sub_type, &Hero::tower_level, &Hero::atk,
               &Hero::hero_atk, &Hero::speed, &Hero::range, &Hero::skill_id, &Hero::skill_name, &Hero::skill_image>();

    void setData(const Element& hero);
    int towerKey() const; ///< in the table of towers
};

struct Tower {
    Hero hero;
    Point at;
    const TowerKind* kind = nullptr;
    const SkillKind* skill = nullptr; ///< null: it has none

    double readiness = 1; ///< it attacks when this reaches 1
    int attacked = 0;     ///< frames since its last attack began
    int rests = 0;        ///< frames until its skill can be cast again
};

/// The heroes in their towers, who shoot by themselves at all who come near.
class Towers {
public:
    Towers(const Models& models, const Field& field, const Element& heroes);

    void frame(Enemies& enemies, Bullets& bullets);

    std::vector<Tower>& all() { return all_; }
    const std::vector<Tower>& all() const { return all_; }

private:
    std::vector<Tower> all_;
};

} // namespace defence
