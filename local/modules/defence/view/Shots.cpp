/*
 * Draws the bullets of a battle from their age, kind and positions, without any animation state of
 * its own. `draw` sends each bullet to `drawFlying`, to `drawHit` or to both. They share the cache
 * of sprites, and a bullet whose drawing is missing from the theme is skipped.
 */
#include "Shots.h"

#include <algorithm>

#include "platform/Theme.h"
#include "rules/Towers.h"

namespace defence {

namespace {

using Flight = BulletKind::Flight;

/// Returns whether the bullet is a beam, such as lightning. A beam is invisible until it hits. Then it appears between
/// the tower and the target, and fades.
bool isBeam(const BulletKind& kind)
{
    return kind.rotate == "from_start";
}

double angle(Point from, Point to)
{
    // In degrees, with y pointing down: a target to the right gives 0, one straight below gives
    // 90.
    return std::atan2(to.y - from.y, to.x - from.x) * 180 / M_PI;
}

} // namespace

const Sprite* Shots::sprite(const std::string& look)
{
    const auto known = sprites_.find(look);
    if (known != sprites_.end()) return known->second ? &*known->second : nullptr;
    // Missing drawings are remembered, too, as empty entries, so the theme is asked only once per
    // look.
    auto& made = sprites_[look];
    if (Theme::has(look)) made.emplace(look);
    return made ? &*made : nullptr;
}

void Shots::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    if (!battle_) return;
    const Brush brush{canvas, to_stage, alpha};
    for (const Bullet& bullet : battle_->bullets().all()) {
        if (bullet.flies()) drawFlying(brush, bullet);
        if (bullet.hit > 0) drawHit(brush, bullet);
    }
}

void Shots::drawFlying(const Brush& brush, const Bullet& bullet)
{
    const BulletKind& kind = *bullet.kind;
    const Sprite* picture = kind.image.empty() || isBeam(kind) ? nullptr : sprite("shot-" + kind.image);
    if (!picture) return;
    Point at = bullet.at();
    Sprite::Pose pose;
    if (kind.flight == Flight::Homing)
        pose.turn = angle(bullet.from, bullet.to);
    else if (kind.rotate == "from_prev")
        pose.turn = angle(bullet.at(bullet.age - 1), at);
    if (kind.flight == Flight::Instant) {
        constexpr double high = 70;
        // With a hit_frame of 20, a bullet of age 10 is halfway: it has 75% of its size and is
        // 52.5 above the target. The square lets it fall faster towards the end.
        const double way = std::min(1.0, double(bullet.age) / kind.hit_frame);
        pose.wide = pose.high = 0.5 + 0.5 * way; // the bullet grows
        if (kind.releases.empty())
            at.y -= high * (1 - way * way); // the bullet falls on the target
        else
            at = {at.x + kind.releases.front().offset.x, at.y + kind.releases.front().offset.y};
    }
    picture->show(brush, at, pose);
}

void Shots::drawHit(const Brush& brush, const Bullet& bullet)
{
    const BulletKind& kind = *bullet.kind;
    constexpr double frames = 8;
    const double way = (bullet.age - bullet.hit) / frames;
    if (isBeam(kind))
        if (const Sprite* beam = sprite("shot-" + kind.image)) beam->stretch(brush, bullet.from, bullet.to, 1 - way);
    // Comes after the beam, which is drawn even if the kind has no burst of its own.
    if (kind.only_releases) return;

    const std::string look = "hit-" + (kind.flight == Flight::Cloud ? "poison"
                                       : kind.hit_image.empty()     ? kind.image
                                                                    : kind.hit_image);
    const Sprite* burst = sprite(look);
    if (!burst) return;
    // The burst covers the area of the damage.
    const double reach = kind.flight == Flight::Cloud ? bullet.tower->hero.range : kind.range;
    // Ranges are squared radii: 2500 is a radius of 50, so a burst 80 wide is scaled by 1.25 to
    // span 100. It starts at 60% of that and grows to full size in 8 frames. A kind without a
    // range keeps the size of its drawing.
    const double wide = reach > 0 ? 2 * std::sqrt(reach) / burst->size().x : 1;
    // A cloud surrounds its tower, area damage is centered on the ground, and a single hit is
    // shown on the target.
    const Point at = kind.flight == Flight::Cloud ? bullet.tower->at : reach > 0 ? bullet.ground : bullet.to;
    burst->show(brush, at, {wide * (0.6 + 0.4 * way), wide * (0.6 + 0.4 * way), 0, 1 - way * way});
}

} // namespace defence
