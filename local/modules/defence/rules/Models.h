#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "Damage.h"
#include "lib/Bean.h"
#include "platform/Geometry.h"

namespace defence {

struct BulletKind;

constexpr int at_hit = -1;

/// A bullet that a tower or another bullet releases.
struct Release {
    const BulletKind* bullet = nullptr;
    /// The frame in which the bullet is released, counted from the tower's attack or from the start of the releasing
    /// bullet's flight. The constant `at_hit` means that the bullet is released when the releasing bullet hits.
    int frame = 1;
    Point offset;
    double reach = -1; ///< range in which to find a new target, squared; -1: same target as the releasing bullet
};

/// A row of the bullet table. In this structure and the following ones, the fields in `nodes` are read from the columns
/// of the same names; the others are computed.
struct BulletKind : Bean<BulletKind> {
    std::string key, type, target, debuff, image, rotate, hit_image;
    double mag = 1; ///< multiplies the damage
    int attr = 11, hit_frame = 1;
    double range = -1; ///< radius of the damage, squared; -1: only the target is hit

    static constexpr auto nodes =
        fields<&BulletKind::key, &BulletKind::type, &BulletKind::mag, &BulletKind::attr, &BulletKind::target,
               &BulletKind::range, &BulletKind::hit_frame, &BulletKind::debuff, &BulletKind::image, &BulletKind::rotate,
               &BulletKind::hit_image>();

    enum class Flight { Instant, Line, Arc, SwingLeft, SwingRight, Homing, Cloud } flight = Flight::Instant;
    Power power = Power::Light;
    Ailment ailment = Ailment::None;
    std::vector<Release> releases;
    bool only_releases = false; ///< releases other bullets and does no damage itself

    void setData(const Element& row);
};

/// The bullets of one attack of a tower.
struct Shot {
    /// Whether all bullets have the same target. Otherwise they have different targets, if possible.
    bool single = false;
    std::vector<Release> releases;
};

struct TowerKind : Bean<TowerKind> {
    int key = 0;
    std::string base_shot;
    double debuff_prop = 0; ///< probability that a bullet of the tower causes its ailment
    int shot_x = 0, shot_y = 0;

    static constexpr auto nodes = fields<&TowerKind::key, &TowerKind::debuff_prop, &TowerKind::base_shot,
                                         &TowerKind::shot_x, &TowerKind::shot_y>();

    const Shot* shot = nullptr;
};

/// An animation of a skill, and the damage that it does.
struct Effect : Bean<Effect> {
    int start_frame = 1, layer = 1, image = 0, add = 0, cx = 0, cy = 0, sound = 0, sound_frame = 0;
    double atk = 0, range = 0;
    std::string hit_frame;

    static constexpr auto nodes =
        fields<&Effect::start_frame, &Effect::layer, &Effect::image, &Effect::atk, &Effect::add, &Effect::cx,
               &Effect::cy, &Effect::hit_frame, &Effect::sound, &Effect::sound_frame, &Effect::range>();

    Ailment ailment = Ailment::None;
    Point offset; ///< position relative to the point where the skill is cast
    std::vector<int> hits;

    void setData(const Element& row);
    int lasts() const; ///< returns the duration in frames
};

struct SkillKind : Bean<SkillKind> {
    int id = 0, cost = 0, delay = 0, ground = 0;

    static constexpr auto nodes = fields<&SkillKind::id, &SkillKind::cost, &SkillKind::delay, &SkillKind::ground>();

    std::vector<Effect> effects;

    void setData(const Element& row);
    double reach() const; ///< returns the radius of the widest effect in pixels; `Effect::range` is its square
};

struct EnemyKind : Bean<EnemyKind> {
    int id = 0, image = 0, atk = 1, hit_y = 0, w = 0, eh = 0, skill_param = 0, shield_count = 0;
    double speed = 0, hp = 0, armor = 0;
    std::string extra, skill;

    static constexpr auto nodes =
        fields<&EnemyKind::id, &EnemyKind::image, &EnemyKind::speed, &EnemyKind::hp, &EnemyKind::atk, &EnemyKind::armor,
               &EnemyKind::hit_y, &EnemyKind::w, &EnemyKind::eh, &EnemyKind::extra, &EnemyKind::skill,
               &EnemyKind::skill_param, &EnemyKind::shield_count>();

    Nature nature;
    enum class Skill { None, Heal, Haste, Consume, Summon, SummonGroup } does = Skill::None;
    const EnemyKind* summons = nullptr;

    void setData(const Element& row);
    bool isBoss() const { return w >= 60; }
    bool flies() const { return nature.flies; }
};

/// The client's tables of towers, shots, bullets, skills and enemies. References to missing rows are ignored.
class Models {
public:
    Models(const Element& towers, const Element& shots, const Element& bullets, const Element& skills,
           const Element& enemies);

    /// The following functions return null if the table has no such row.
    const TowerKind* tower(int key) const { return find(towers_, key); }
    const SkillKind* skill(int id) const { return find(skills_, id); }
    const EnemyKind* enemy(int id) const { return find(enemies_, id); }

private:
    template <class Kind, class Key>
    using Rows = std::map<Key, std::shared_ptr<Kind>>;

    template <class Kind, class Key>
    static const Kind* find(const Rows<Kind, Key>& rows, const Key& key)
    {
        const auto found = rows.find(key);
        return found == rows.end() ? nullptr : found->second.get();
    }

    std::vector<Release> releasesOf(const Element& row) const;

    Rows<BulletKind, std::string> bullets_;
    std::map<std::string, Shot> shots_;
    Rows<TowerKind, int> towers_;
    Rows<SkillKind, int> skills_;
    Rows<EnemyKind, int> enemies_;
};

/// Clamps a number from a table. Not-a-number becomes `least`.
constexpr double within(double value, double least, double most)
{
    return value >= least ? std::min(value, most) : least;
}

} // namespace defence
