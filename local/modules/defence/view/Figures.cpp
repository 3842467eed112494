/*
 * Draws the figures of a battle anew in each call of `draw`, reading their state from the battle.
 * `show` makes one stand per tower, and `towers_[i]` belongs to `battle->towers()[i]`, so the
 * battle's list of towers must keep its order while it is shown. `draw` collects towers, enemies
 * and skills, sorts them by y and paints them in that order, then adds the upper skills and the
 * health bars. The battle isn't owned: it has to outlive its display, or `show(nullptr)` has to
 * come first.
 */
#include "Figures.h"

#include <algorithm>

#include "game/common/data/ImageResource.h"
#include "game/display/Battle/Signs.h"
#include "platform/Theme.h"

namespace defence {

namespace {

constexpr int falls = 14; ///< frames for which a fallen enemy is still drawn

/// Returns the side length of the square in which an enemy is drawn.
double sideOf(const EnemyKind& kind)
{
    // The side lies between 52 and 196: a kind with w 100 gets 116, one with w 5 is treated as if
    // it had 20.
    return 36 + 0.8 * std::clamp(kind.w, 20, 200);
}

std::string lookOf(int tower)
{
    constexpr const char* lines[4][2] = {
        {"light", "thunder"}, {"ice", "dark"}, {"poison", "wisp"}, {"guard", "cannon"}};
    // Takes the tower's key apart: 213 is row 1, column 0 and level 3, which gives "tower-ice-2",
    // because the drawings count levels from 0. The hundreds must be 1 to 4 and the tens 1 or 2,
    // or the table is read out of its bounds.
    return std::string("tower-") + lines[tower / 100 - 1][tower / 10 % 10 - 1] + "-" + std::to_string(tower % 10 - 1);
}

} // namespace

void Figures::show(const Battle* battle)
{
    constexpr Point foot{70 / 140.0, 178 / 210.0}; // position of the foot in a tower's drawing, from 0 to 1
    battle_ = battle;
    towers_.clear();
    if (!battle) return;
    for (const Tower& tower : battle->towers()) {
        towers_.push_back({Sprite(lookOf(tower.kind->key), {}, foot), {}});
        // The stand is added before its hero is fetched, so that the callback finds it even if it
        // runs at once.
        if (!tower.hero.image.empty()) fetchHero(towers_.size() - 1);
    }
}

void Figures::fetchHero(std::size_t number)
{
    static constexpr Point size{80, 77};
    const std::string& image = battle_->towers()[number].hero.image;
    ImageResource::request(
        "images", image, whileAlive([this, number, image](const std::shared_ptr<Picture>& picture, const std::string&) {
            // The picture can arrive after another battle has been shown or the display has been
            // emptied. It is used only if the tower with this number still wants the same image.
            const bool is_there = battle_ && number < towers_.size() && battle_->towers()[number].hero.image == image;
            if (is_there) towers_[number].hero.emplace(picture, size, Point{0.5, 0.985});
        }),
        "", "png");
}

const Figures::Kind& Figures::kindOf(const EnemyKind& enemy)
{
    // The theme is searched only once per kind of enemy. References to the elements of a map stay
    // valid when others are added, so the result can be returned by reference.
    const auto known = kinds_.find(enemy.id);
    if (known != kinds_.end()) return known->second;
    const std::string number = std::to_string(enemy.image), look = "monster/" + number, foot = "monster-foot/" + number;
    const double side = sideOf(enemy);
    std::optional<Sprite> feet;
    if (Theme::has(foot)) feet.emplace(foot, Point{side * 0.3, side * 0.2}, Point{0.5, 1});
    // An enemy without a drawing of its own looks like monster 1.
    return kinds_
        .emplace(enemy.id, Kind{Sprite(Theme::has(look) ? look : "monster/1", {side, side}, {0.5, 1}),
                                Sprite("monster-shadow", {side * 0.8, side * 0.22}), feet})
        .first->second;
}

/// Collects everything on the field, from the farthest to the nearest.
void Figures::collect()
{
    constexpr double in_front = 20; ///< added to a skill's y, so that it is drawn in front of the enemies that it hits
    items_.clear();
    for (std::size_t i = 0; i < towers_.size(); ++i) items_.push_back({battle_->towers()[i].at.y, nullptr, nullptr, i});
    for (const Enemy& enemy : battle_->enemies().all())
        if (enemy.walks() || (enemy.state == Enemy::State::Fell && battle_->frames() - enemy.ended < falls))
            items_.push_back({enemy.at.y, &enemy});
    for (const auto& [number, skill] : skills_.all())
        if (skill.layer == 1) items_.push_back({skill.clip->y + in_front, nullptr, skill.clip.get()});
    // A greater y is nearer to the viewer and drawn later. The sort is stable, so at the same y
    // towers come before enemies, and enemies before skills, as they were collected. Otherwise,
    // figures at the same height could swap places from one frame to the next.
    std::stable_sort(items_.begin(), items_.end(), [](const Item& a, const Item& b) { return a.y < b.y; });
}

void Figures::draw(Canvas& canvas, const Transform& to_stage, double alpha)
{
    if (!battle_) return;
    const Brush brush{canvas, to_stage, alpha};
    const auto drawSkill = [&](Clip& skill) { skill.draw(canvas, to_stage.of(skill.placement()), alpha); };
    collect();
    for (const Item& item : items_) {
        if (item.enemy)
            drawEnemy(brush, *item.enemy);
        else if (item.skill)
            drawSkill(*item.skill);
        else
            drawTower(brush, item.tower);
    }
    for (const auto& [number, skill] : skills_.all())
        if (skill.layer != 1) drawSkill(*skill.clip);
    // Health bars come in a pass of their own, so that no figure or skill covers them.
    for (const Item& item : items_)
        if (item.enemy && item.enemy->walks()) drawLife(brush, *item.enemy);
}

/// Returns whether there is an enemy on the road behind the tower.
bool Figures::hidesSomebody(const Tower& tower) const
{
    constexpr double half = 56, high = 150, foot = 24;
    for (const int number : battle_->enemies().walking()) {
        const Point at = battle_->enemies()[number].at;
        // For a tower at 400 300, this is the area with x between 344 and 456 and y between 150
        // and 276, which the tower's drawing rises into.
        if (std::abs(at.x - tower.at.x) < half && at.y < tower.at.y - foot && at.y > tower.at.y - high) return true;
    }
    return false;
}

/// Draws a tower with its hero in front. The tower stretches for a moment when it attacks.
void Figures::drawTower(const Brush& brush, std::size_t number)
{
    constexpr double rears = 8, by = 0.05, thin = 0.5, fades = 0.12;
    constexpr Point before{32, 30};
    const Tower& tower = battle_->towers()[number];
    // The bounce starts at 0 when the tower attacks, is greatest after 4 frames and is over after
    // 8. At its peak the tower is 5% taller and thinner, while the hero is 5% lower and wider.
    const double way = std::min(1.0, tower.attacked / rears), bounce = by * std::sin(M_PI * way);
    Stand& stand = towers_[number];
    // Each call covers 12% of the remaining way, so the tower fades smoothly: from 1 to 0.94, then
    // 0.887, and on towards 0.5. The hero in front keeps full opacity.
    stand.veil += ((hidesSomebody(tower) ? thin : 1) - stand.veil) * fades;
    stand.tower.show(brush, tower.at, {1 - bounce, 1 + bounce, 0, stand.veil});
    if (stand.hero) stand.hero->show(brush, {tower.at.x + before.x, tower.at.y + before.y}, {1 + bounce, 1 - bounce});
}

void Figures::drawEnemy(const Brush& brush, const Enemy& enemy)
{
    const Kind& kind = kindOf(*enemy.kind);
    // Steps depend on the distance walked, not on time, so a slowed enemy steps more slowly and a
    // stopped one stands still. With a side of 100, one step takes 30 units of way.
    const double side = kind.body.size().x, step = M_PI * enemy.way / (side * 0.3);
    // Runs from 0 to 1 after a fall. Halfway, at 7 frames, the body has an opacity of 0.75, 65% of
    // its height and 115% of its width.
    const double gone = enemy.walks() ? 0 : double(battle_->frames() - enemy.ended) / falls;
    const double lift = enemy.kind->flies() ? side * (0.45 + 0.06 * std::sin(battle_->frames() * 0.3)) : 0;
    kind.shadow.show(brush, enemy.at, {1, 1, 0, 1 - gone});

    Sprite::Pose pose{1, 1, 0, 1 - gone * gone};
    if (!enemy.walks()) {
        pose.high = 1 - 0.7 * gone;
        pose.wide = 1 + 0.3 * gone;
    } else if (kind.foot) {
        for (const double foot : {-1, 1}) {
            // The sine has the opposite sign for the other foot, so one foot is lifted while the
            // other stays on the ground.
            const double up = std::max(0.0, foot * std::sin(step)) * side * 0.08;
            kind.foot->show(brush, {enemy.at.x + foot * side * 0.16, enemy.at.y + side * 0.06 - up});
        }
        pose.turn = 4 * std::sin(step);
    } else {
        pose.high = 1 + 0.06 * std::sin(step);
        pose.wide = 1 - 0.06 * std::sin(step);
    }
    if (enemy.hurt > 0 && enemy.walks()) pose.wide *= 1.06;
    const bool goes_right = enemy.route->at(enemy.way + 1).x > enemy.at.x;
    // Must follow the other changes of the width, which expect a positive value.
    if (goes_right) pose.wide = -pose.wide; // mirrors the drawing, which looks to the left
    const double bob = kind.foot ? side * (0.05 + 0.04 * std::abs(std::sin(step))) : 0;
    kind.body.show(brush, {enemy.at.x, enemy.at.y - lift - bob}, pose);
    if (enemy.walks()) drawSufferings(brush, enemy, lift + side);
}

void Figures::drawSufferings(const Brush& brush, const Enemy& enemy, double high) const
{
    constexpr std::pair<Ailment, const char*> ailments[] = {{Ailment::Slow, "slow"},
                                                            {Ailment::Burn, "burn"},
                                                            {Ailment::Shock, "shock"},
                                                            {Ailment::Poison, "poison"},
                                                            {Ailment::Stun, "stun"}};
    static const Sprite calls("ailment-call", {}, {0.5, 1}), hurries("ailment-haste", {}, {0.5, 1}),
        heals("ailment-heal", {}, {0.5, 1});
    for (const auto& [ailment, name] : ailments)
        if (enemy.suffers(ailment)) Signs::suffering(brush, name, enemy.at, high, battle_->frames());
    if (enemy.hurries > 0) hurries.show(brush, {enemy.at.x, enemy.at.y});
    if (enemy.healed > 0) heals.show(brush, {enemy.at.x, enemy.at.y - high});
    // The sign pulses: it changes between 110% and 90% of its height every 4 frames.
    if (enemy.prepares > 0)
        calls.show(brush, {enemy.at.x, enemy.at.y - high}, {1, battle_->frames() / 4 % 2 ? 1.1 : 0.9});
}

/// Draws the health bar of an enemy that is hurt, or the bar of its shields.
void Figures::drawLife(const Brush& brush, const Enemy& enemy)
{
    // Shields take precedence: an enemy that is hurt and shielded shows only the bar of its
    // shields, and its health appears when they are gone.
    if (enemy.hp >= enemy.full_hp && enemy.shields == 0) return;
    const double side = sideOf(*enemy.kind), width = side * 0.7;
    const Point left{enemy.at.x - width / 2, enemy.at.y - side * (enemy.kind->flies() ? 1.5 : 1.08)};
    if (enemy.shields > 0)
        Signs::bar(brush, left, width, double(enemy.shields) / enemy.kind->shield_count, "life-shields");
    else
        Signs::bar(brush, left, width, enemy.hp / enemy.full_hp);
}

} // namespace defence
