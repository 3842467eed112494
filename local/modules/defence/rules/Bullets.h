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
    int age; ///< frames since it left; below 0: it waits
    Point from, to;
    Point ground;    ///< beneath it, where it looks for its target, then beneath that
    int target = -1; ///< an enemy's number
    int place = 0;   ///< it takes the first, second or third of those within reach
    double reach = 0;
    int hit = 0;             ///< the age at which it hit; 0: it hasn't
    bool spent = false;      ///< there is nothing left to see of it
    std::vector<int> struck; ///< by the chain that it belongs to

    bool flies() const { return age >= 0 && hit == 0 && !spent; }
    Point at(int age) const; ///< where it is seen at that age
    Point at() const { return at(age); }
};

/// All that towers have let go, on its way and for a moment after it has hit.
class Bullets {
public:
    explicit Bullets(Chance& chance) : chance_(chance) {}

    /// One attack of a tower; false when there is nobody whom it could reach.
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
    std::vector<Bullet> fresh_; ///< let go in this frame
};

} // namespace defence
