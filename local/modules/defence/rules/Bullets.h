#pragma once

#include <vector>

#include "Chance.h"
#include "Enemies.h"

namespace defence {

struct Tower;

struct Bullet {
    const BulletKind* kind;
    const Tower* tower;
    double damage;
    int age; ///< frames since the bullet was released; negative before its release
    Point from, to;
    Point ground;            ///< centre of the search for a target; during the flight, the target's position
    int target = -1;         ///< number of an enemy
    int place = 0;           ///< aims at the enemy closest to its exit (0), the next one (1), and so on
    double reach = 0;        ///< how far away the target can be, in squared pixels
    int hit = 0;             ///< `age` at which the bullet hit; 0 while it flies
    bool spent = false;      ///< can be removed
    std::vector<int> struck; ///< enemies already hit by this bullet, or by the bullets that released it

    bool flies() const { return age >= 0 && hit == 0 && !spent; }
    Point at(int age) const; ///< returns the position at which the bullet is drawn
    Point at() const { return at(age); }
};

/// All bullets, from their release until shortly after they have hit.
class Bullets {
public:
    explicit Bullets(Chance& chance) : chance_(chance) {}

    /// Lets a tower attack. Returns false if it can't hit any enemy.
    bool shoot(const Tower& tower, Enemies& enemies);
    void frame(Enemies& enemies);

    const std::vector<Bullet>& all() const { return all_; }

private:
    void leave(Bullet& bullet, Enemies& enemies);
    void fly(Bullet& bullet, Enemies& enemies);
    void hit(Bullet& bullet, Enemies& enemies);
    void strike(const Bullet& bullet, Enemies& enemies);
    void release(const Bullet& bullet, int frame);

    Chance& chance_;
    std::vector<Bullet> all_;
    std::vector<Bullet> fresh_; ///< released in this frame
};

} // namespace defence
