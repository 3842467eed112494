/*
 * Keeps the enemies of a battle, from their arrival until they fall or leave by the exit. In each
 * frame an enemy first suffers its ailments, then works on its skill, then walks. Hits come from
 * outside through strike(), which applies resistances, shields and armour and may start an
 * ailment. An enemy's number is its index in `all_`, so nothing is removed from there, and
 * `walking_` lists the numbers still in play. Bullets find their targets through foremost().
 */
#include "Enemies.h"

#include <algorithm>
#include <iterator>

namespace defence {

namespace {

/// The effect of an ailment over time.
struct Course {
    int frames;   ///< duration
    double again; ///< total damage during this time, as a share of the hit's damage
};

// Indexed by Ailment, so the order must match that enumeration; the assertion below checks only
// the count. A burning hit of 100 does 50 more damage over 48 frames.
constexpr Course courses[] = {{0, 0}, {108, 0}, {48, 0.5}, {144, 0}, {72, 1}, {16, 0}};
static_assert(std::size(courses) == ailments);
constexpr double slowed = 0.5, hurried = 1.6, shocked = 1.5;
constexpr int steady_frames = 48; ///< frames after the end of a stun in which the enemy can't be stunned again

constexpr int first_rest = 48, rest = 144, preparation = 24, haste = 48;
// The reach is squared; the second number is the share of its full health that an enemy regains.
constexpr double skill_reach = 130 * 130, heals = 0.15;
constexpr int group = 3;
constexpr std::size_t most_enemies = 2000;

} // namespace

Enemy Enemies::make(const EnemyKind& kind, const Route& route, double way) const
{
    const double hp = kind.hp * strength_;
    return {&kind, &route, way, route.at(way), hp, hp, kind.shield_count, first_rest};
}

void Enemies::arrive(const EnemyKind& kind, const Route& route)
{
    if (all_.size() >= most_enemies) return;
    walking_.push_back(int(all_.size()));
    all_.push_back(make(kind, route, 0));
}

void Enemies::frame()
{
    ++frame_;
    for (const int number : walking_) {
        Enemy& enemy = all_[number];
        // Cleared for all enemies before any of them acts. In a single loop, an enemy that was
        // healed by an earlier one would lose that record when its own turn came.
        enemy.hurt = enemy.healed = 0;
    }
    for (const int number : walking_) {
        Enemy& enemy = all_[number];
        suffer(enemy);
        // The ailments may just have killed the enemy, so its state is tested again before each
        // step.
        if (enemy.walks() && !enemy.suffers(Ailment::Stun)) useSkill(enemy);
        if (enemy.walks()) walk(enemy);
    }
    // Bullets and skills strike after this, so an enemy they kill stays listed until the next
    // frame. Readers of the list therefore test walks().
    std::erase_if(walking_, [this](int number) { return !all_[number].walks(); });
    // Summoned enemies join only now, because growing either list inside the loop above would
    // invalidate its iterators and references.
    for (const Enemy& enemy : called_) {
        walking_.push_back(int(all_.size()));
        all_.push_back(enemy);
    }
    called_.clear();
}

void Enemies::suffer(Enemy& enemy)
{
    if (enemy.steady > 0) --enemy.steady;
    for (Enemy::Suffering& suffering : enemy.sufferings) {
        if (suffering.left == 0) continue;
        --suffering.left;
        if (suffering.damage > 0) lose(enemy, suffering.damage);
    }
}

void Enemies::lose(Enemy& enemy, double hp)
{
    // Makes sure that an enemy falls only once, even if several ailments or hits reach it in the
    // same frame.
    if (!enemy.walks()) return;
    // Counts only health that was there: a hit of 30 on an enemy with 5 left records 5.
    enemy.hurt += std::min(hp, enemy.hp);
    enemy.hp -= hp;
    if (enemy.hp <= 0) fall(enemy);
}

void Enemies::fall(Enemy& enemy)
{
    enemy.hp = 0;
    enemy.state = Enemy::State::Fell;
    enemy.ended = frame_;
    ++fallen_;
}

void Enemies::walk(Enemy& enemy)
{
    if (enemy.hurries > 0) --enemy.hurries;
    if (enemy.prepares > 0 || enemy.suffers(Ailment::Stun)) return;
    // Slowing and haste multiply: together they give 0.5 * 1.6 = 0.8 of the normal speed.
    enemy.way += enemy.kind->speed * (enemy.suffers(Ailment::Slow) ? slowed : 1) * (enemy.hurries > 0 ? hurried : 1);
    enemy.at = enemy.route->at(std::min(enemy.way, enemy.route->length()));
    if (enemy.ahead() > 0) return;
    enemy.state = Enemy::State::Left;
    enemy.ended = frame_;
    toll_ += enemy.kind->atk * toll_each_;
}

void Enemies::strike(int number, const Hit& hit)
{
    Enemy& enemy = all_[number];
    const Nature& nature = enemy.kind->nature;
    // Skills use the plain factor, so poison and cannon skills reach flying enemies, for which
    // shareOf() returns 0.
    const double share = hit.is_skill ? nature.share[std::size_t(hit.power)] : nature.shareOf(hit.power);
    if (!enemy.walks() || share == 0) return;
    // A shield swallows the whole hit, including its ailment. Hits without effect were turned away
    // above, so they don't use up a shield.
    if (enemy.shields > 0) {
        enemy.shields = hit.is_skill ? 0 : enemy.shields - 1;
        return;
    }
    // Dark damage ignores armour. Shock increases all damage except that of lightning.
    const double armor = hit.power == Power::Dark ? 0 : enemy.kind->armor;
    const bool is_open = enemy.suffers(Ailment::Shock) && hit.power != Power::Lightning;
    // A hit of 100 with a factor of 0.5 on a shocked enemy with armour 0.2 does 100 * 0.5 * 0.8 *
    // 1.5 = 60.
    const double damage = hit.damage * share * (1 - armor) * (is_open ? shocked : 1);
    if (!hit.only_ailment) lose(enemy, damage);

    const auto ailment = std::size_t(hit.ailment);
    if (hit.ailment == Ailment::None || nature.refuses[ailment]) return;
    if (hit.ailment == Ailment::Stun && enemy.steady > 0) return;
    const int frames = int(courses[ailment].frames * hit.lasts);
    Enemy::Suffering& suffering = enemy.sufferings[ailment];
    // A new hit doesn't discard the damage still due but spreads the sum over the longer of both
    // durations. If a poison has 10 frames of 1 left, a hit of 62 makes it 72 over 72 frames,
    // again 1 per frame.
    const double still_to_come = suffering.damage * suffering.left;
    suffering.left = std::max(suffering.left, frames);
    suffering.damage = (still_to_come + damage * courses[ailment].again) / suffering.left;
    if (hit.ailment != Ailment::Stun) return;
    // Counts down together with the stun, so the 48 frames of protection remain when the stun
    // ends.
    enemy.steady = frames + steady_frames;
    enemy.prepares = 0; // a stun cancels the skill that the enemy prepares
}

int Enemies::foremost(Point from, double reach, Power power, int place, const std::vector<int>& without)
{
    reached_.clear();
    within(from, reach, [&](int number) {
        // Pairs are compared by the distance to the exit and then by number, so equal distances
        // still give a definite order.
        const Enemy& enemy = all_[number];
        const bool counts = std::find(without.begin(), without.end(), number) == without.end();
        if (counts && enemy.kind->nature.shareOf(power) > 0) reached_.emplace_back(enemy.ahead(), number);
    });
    if (reached_.empty()) return -1;
    // Places beyond the last enemy start again from the front: with three in reach, place 4 means
    // the second. Only this one position needs sorting.
    const auto wanted = reached_.begin() + place % std::ptrdiff_t(reached_.size());
    std::nth_element(reached_.begin(), wanted, reached_.end());
    return wanted->second;
}

const Enemy* Enemies::first() const
{
    const Enemy* first = nullptr;
    for (const int number : walking_)
        if (const Enemy& enemy = all_[number]; enemy.walks() && (!first || enemy.ahead() < first->ahead()))
            first = &enemy;
    return first;
}

// Skills of enemies. An enemy stands still while it prepares its skill.

void Enemies::useSkill(Enemy& enemy)
{
    if (enemy.kind->does == EnemyKind::Skill::None) return;
    // The rest doesn't run during the preparation. An enemy that isn't stunned acts 24 frames
    // after it begins and can begin again after 169.
    if (enemy.prepares > 0) {
        if (--enemy.prepares == 0) happen(enemy);
    } else if (enemy.rests > 0) {
        --enemy.rests;
    } else if (hasUse(enemy)) {
        enemy.prepares = preparation;
        // Set at the start of the preparation, so a skill that a stun cancels still costs the full
        // rest.
        enemy.rests = rest;
    }
}

template <class Call>
void Enemies::around(const Enemy& middle, Call call)
{
    within(middle.at, skill_reach, [&](int number) {
        if (Enemy& enemy = all_[number]; &enemy != &middle) call(enemy);
    });
}

bool Enemies::hasUse(const Enemy& enemy)
{
    using enum EnemyKind::Skill;
    const auto skill = enemy.kind->does;
    if (skill == Summon || skill == SummonGroup) return enemy.kind->summons;
    if (skill == Consume) return preyOf(enemy);
    bool found = false;
    // Haste is worth using as soon as another enemy is near; healing needs one that has lost
    // health.
    around(enemy, [&](const Enemy& other) { found |= skill == Haste || other.hp < other.full_hp; });
    return found;
}

void Enemies::happen(Enemy& enemy)
{
    const auto gain = [](Enemy& one, double hp) {
        one.hp += hp;
        one.healed += hp;
    };
    switch (enemy.kind->does) {
    case EnemyKind::Skill::Heal:
        // Heals no further than full health: with 190 of 200, an enemy gets 10 instead of 30.
        return around(enemy,
                      [&](Enemy& other) { gain(other, std::min(other.full_hp * heals, other.full_hp - other.hp)); });
    case EnemyKind::Skill::Haste:
        return around(enemy, [](Enemy& other) { other.hurries = haste; });
    case EnemyKind::Skill::Summon:
        return summon(enemy, 1);
    case EnemyKind::Skill::SummonGroup:
        return summon(enemy, group);
    case EnemyKind::Skill::Consume:
        // Searches again, since the prey seen before the preparation may be gone or no longer the
        // weakest.
        if (Enemy* prey = preyOf(enemy)) {
            gain(enemy, prey->hp);
            // Raises the maximum along with the health. Otherwise a later heal would compute a
            // negative gain.
            enemy.full_hp = std::max(enemy.full_hp, enemy.hp);
            // Must follow the gain, because fall() sets the prey's health to 0.
            fall(*prey);
        }
        return;
    case EnemyKind::Skill::None:
        return;
    }
}

void Enemies::summon(const Enemy& caller, int count)
{
    constexpr double apart = 24;
    // Places the group in a row behind the caller, but not before the start of the route: a caller
    // at 30 gets enemies at 30, 6 and 0. Those still waiting in `called_` count towards the limit.
    for (int i = 0; i < count && all_.size() + called_.size() < most_enemies; ++i)
        called_.push_back(make(*caller.kind->summons, *caller.route, std::max(0.0, caller.way - apart * i)));
}

/// Returns the enemy that `eater` will consume: the weakest one within range that isn't a boss.
Enemy* Enemies::preyOf(const Enemy& eater)
{
    Enemy* prey = nullptr;
    around(eater, [&](Enemy& enemy) {
        if (!enemy.kind->isBoss() && (!prey || enemy.hp < prey->hp)) prey = &enemy;
    });
    return prey;
}

} // namespace defence
