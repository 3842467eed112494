/*
 * Takes bullets from a tower's shot to their hit. A bullet waits with a negative age, picks its
 * target at age 0, flies, strikes once and stays a few frames longer to be seen. In flight or at
 * its hit it can release further bullets, which share its damage and start in the next frame.
 * Targets are held as enemy numbers, so every use has to check whether that enemy still walks.
 */
#include "Bullets.h"

#include <algorithm>

#include "Towers.h"

namespace defence {

namespace {

constexpr double arc_height = 70, swing = 34;
// The pace is in pixels per frame, but the reach is squared, as Enemies::foremost() expects it.
constexpr double homing_pace = 15, homing_reach = 200 * 200;
constexpr int seen_after_hit = 7;
constexpr std::size_t most_bullets = 2000;

Point sum(Point a, Point b)
{
    return {a.x + b.x, a.y + b.y};
}

} // namespace

Point Bullet::at(int age) const
{
    using enum BulletKind::Flight;
    // Halfway through the flight, `turn` is a quarter circle and its sine 1, so an arc is 70
    // pixels above the straight line there.
    const double way = std::clamp(double(age) / kind->hit_frame, 0.0, 1.0), turn = M_PI * way;
    switch (kind->flight) {
    case Arc:
        return {std::lerp(from.x, to.x, way), std::lerp(from.y, to.y, way) - arc_height * std::sin(turn)};
    case SwingLeft:
        // Draws a half circle that ignores the target: 34 pixels left and 34 up at half time, then
        // 68 straight above the start.
        return {from.x - swing * std::sin(turn), from.y - swing * (1 - std::cos(turn))};
    case SwingRight:
        return {from.x + swing * std::sin(turn), from.y - swing * (1 - std::cos(turn))};
    case Homing:
    case Cloud:
        return from;
    case Instant:
    case Line:
        break;
    }
    return to;
}

bool Bullets::shoot(const Tower& tower, Enemies& enemies)
{
    if (!tower.kind->shot || tower.kind->shot->releases.empty()) return false;
    const Shot& shot = *tower.kind->shot;
    // Only decides whether to shoot at all, judged by the first bullet's kind of damage. Unless
    // the shot is single, each bullet looks for its own target later, in leave().
    const int first = enemies.foremost(tower.at, tower.hero.range, shot.releases.front().bullet->power);
    if (first < 0) return false;

    // Splits the attack among the bullets: an attack of 30 with three releases gives 10 each.
    const double damage = tower.hero.atk / double(shot.releases.size());
    const Point muzzle = sum(tower.at, {double(tower.kind->shot_x), double(tower.kind->shot_y)});
    int place = 0;
    for (const Release& release : shot.releases) {
        // The age must start below 0, because frame() increments it before testing for 0. A bullet
        // that started at 0 would never get a target.
        Bullet bullet{release.bullet, &tower, damage, -std::max(1, release.frame)};
        bullet.from = bullet.to = sum(muzzle, release.offset);
        bullet.ground = tower.at;
        bullet.reach = tower.hero.range;
        if (shot.single)
            bullet.target = first;
        else
            bullet.place = place++;
        all_.push_back(std::move(bullet));
    }
    return true;
}

void Bullets::frame(Enemies& enemies)
{
    // release() collects new bullets in `fresh_`, since appending to `all_` here could move the
    // bullet that this loop refers to.
    for (Bullet& bullet : all_) {
        ++bullet.age;
        if (bullet.age == 0) leave(bullet, enemies);
        if (bullet.flies()) fly(bullet, enemies);
        if (bullet.age > 0 && !bullet.kind->releases.empty()) release(bullet, bullet.age);
        // A bullet that hit at age 10 is last shown at age 17 and removed at 18.
        bullet.spent |= bullet.hit > 0 && bullet.age > bullet.hit + seen_after_hit;
    }
    std::erase_if(all_, [](const Bullet& bullet) { return bullet.spent; });
    std::move(fresh_.begin(), fresh_.end(), std::back_inserter(all_));
    fresh_.clear();
}

void Bullets::leave(Bullet& bullet, Enemies& enemies)
{
    // The target may have fallen while the bullet waited. The new search leaves out enemies that
    // this bullet's forerunners have struck.
    if (bullet.target < 0 || !enemies[bullet.target].walks())
        bullet.target = enemies.foremost(bullet.ground, bullet.reach, bullet.kind->power, bullet.place, bullet.struck);
    bullet.spent = bullet.target < 0;
}

void Bullets::fly(Bullet& bullet, Enemies& enemies)
{
    const bool homes = bullet.kind->flight == BulletKind::Flight::Homing;
    if (homes && !enemies[bullet.target].walks()) {
        bullet.target = enemies.foremost(bullet.from, homing_reach, bullet.kind->power);
        if (bullet.target < 0) return void(bullet.spent = true);
    }
    // Once the target is gone, `to` and `ground` keep its last position, so a bullet that doesn't
    // home still lands there.
    if (const Enemy& target = enemies[bullet.target]; target.walks()) {
        bullet.to = target.middle();
        bullet.ground = target.at;
    }
    if (!homes) {
        if (bullet.age >= bullet.kind->hit_frame) hit(bullet, enemies);
        return;
    }
    const double left = std::sqrt(Enemies::distance(bullet.from, bullet.to));
    // Also catches a distance of 0, by which the steps below would divide. From 50 pixels away, at
    // 30 across and 40 down, a step is 9 across and 12 down.
    if (left <= homing_pace) return hit(bullet, enemies);
    bullet.from.x += (bullet.to.x - bullet.from.x) * homing_pace / left;
    bullet.from.y += (bullet.to.y - bullet.from.y) * homing_pace / left;
}

void Bullets::hit(Bullet& bullet, Enemies& enemies)
{
    // 0 means that the bullet still flies, so a hit at age 0 is recorded as 1.
    bullet.hit = std::max(1, bullet.age);
    if (!bullet.kind->only_releases) strike(bullet, enemies);
    // Must come before release(), which hands this list on so that the new bullets choose other
    // enemies.
    bullet.struck.push_back(bullet.target);
    release(bullet, at_hit);
}

void Bullets::strike(const Bullet& bullet, Enemies& enemies)
{
    const BulletKind& kind = *bullet.kind;
    const bool is_cloud = kind.flight == BulletKind::Flight::Cloud;
    const auto reach = [&](int enemy) {
        // Draws a random number for each enemy reached, even if the bullet has no ailment.
        // Skipping a draw would change everything that follows from the same seed.
        const Ailment left_behind = chance_.happens(bullet.tower->kind->debuff_prop) ? kind.ailment : Ailment::None;
        enemies.strike(enemy, {bullet.damage * kind.mag, kind.power, left_behind, is_cloud});
    };
    // A cloud covers the tower's whole range, wherever its target is. It does no direct damage,
    // but its damage still sets the strength of a burn or poison.
    if (is_cloud)
        enemies.within(bullet.tower->at, bullet.tower->hero.range, reach);
    else if (kind.range < 0)
        reach(bullet.target);
    else
        enemies.within(bullet.ground, kind.range, reach);
}

/// Creates the bullets that `bullet` releases in this frame of its flight. If `frame` is `at_hit`, creates those that
/// it releases when it hits.
void Bullets::release(const Bullet& bullet, int frame)
{
    int place = 0;
    for (const Release& release : bullet.kind->releases) {
        ++place;
        // `place` has already counted this release, so skipped ones keep their number and the
        // others aim at the same places as before. Above the limit, new bullets are dropped.
        if (release.frame != frame || bullet.spent || all_.size() + fresh_.size() >= most_bullets) continue;
        Bullet fresh{release.bullet, bullet.tower, bullet.damage / double(bullet.kind->releases.size()), -1};
        fresh.from = fresh.to = sum(bullet.at(), release.offset);
        fresh.ground = bullet.ground;
        fresh.reach = release.reach;
        fresh.place = place - 1;
        if (release.reach < 0) fresh.target = bullet.target;
        if (frame == at_hit) fresh.struck = bullet.struck;
        fresh_.push_back(std::move(fresh));
    }
}

} // namespace defence
