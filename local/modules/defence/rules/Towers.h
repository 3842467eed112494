#pragma once

#include <string>
#include <vector>

#include "Bullets.h"

namespace defence {

/// A hero in a tower, as described by the server.
struct Hero : Bean<Hero> {
    int idx = 0; ///< number of the tower place
    std::string name, image, hero_type, skill_name, skill_image;
    int sub_type = 0, tower_level = 0, skill_id = 0;
    double atk = 0;      ///< damage of one attack
    double hero_atk = 0; ///< base of the skill's damage
    double speed = 0;    ///< attacks in 1,000 frames
    double range = 0;    ///< radius in which the tower can attack, squared

    static constexpr auto nodes =
        fields<&Hero::idx, &Hero::name, &Hero::image, &Hero::hero_type, &Hero::sub_type, &Hero::tower_level, &Hero::atk,
               &Hero::hero_atk, &Hero::speed, &Hero::range, &Hero::skill_id, &Hero::skill_name, &Hero::skill_image>();

    void setData(const Element& hero);
    int towerKey() const; ///< returns the key of the hero's tower in the tower table
};

struct Tower {
    Hero hero;
    Point at;
    const TowerKind* kind = nullptr;
    const SkillKind* skill = nullptr; ///< null if there is none

    double readiness = 1; ///< the tower attacks when this reaches 1
    int attacked = 0;     ///< frames since the tower's last attack began
    int rests = 0;        ///< frames until the tower's skill can be cast again
};

/// The towers of a battle. They shoot automatically at enemies within range.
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
