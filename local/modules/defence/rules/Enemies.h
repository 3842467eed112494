#pragma once

#include <array>
#include <utility>
#include <vector>

#include "Field.h"
#include "Models.h"

namespace defence {

struct Enemy {
    enum class State { Walks, Fell, Left };

    struct Suffering {
        int left = 0;      ///< frames until the ailment ends
        double damage = 0; ///< damage per frame
    };

    const EnemyKind* kind;
    const Route* route;
    double way; ///< distance from the entrance, in pixels
    Point at;   ///< position of the enemy's feet
    double hp, full_hp;
    int shields;
    int rests; ///< frames until the enemy can use its skill

    State state = State::Walks;
    int ended = 0;     ///< the frame in which the enemy fell or left
    double hurt = 0;   ///< hit points lost in this frame
    double healed = 0; ///< hit points gained in this frame

    int prepares = 0; ///< frames until the enemy's skill takes effect; 0 if the enemy prepares none
    int hurries = 0;  ///< frames for which the enemy walks faster
    int steady = 0;   ///< frames for which the enemy can't be stunned again
    std::array<Suffering, ailments> sufferings;

    bool walks() const { return state == State::Walks; }
    bool suffers(Ailment ailment) const { return sufferings[std::size_t(ailment)].left > 0; }
    double ahead() const { return route->length() - way; } ///< distance to the exit, in pixels
    Point middle() const { return {at.x, at.y + kind->hit_y}; }
};

/// All enemies of a battle, including those that have fallen or left. Their numbers are indices of `all()`.
class Enemies {
public:
    Enemies(double strength, double toll) : strength_(strength), toll_each_(toll) {}

    void arrive(const EnemyKind& kind, const Route& route);
    void frame();

    void strike(int enemy, const Hit& hit);

    /// Returns the target of a shot from `from`: the number of the enemy closest to its exit, or -1 if there is none.
    /// - `reach`: the range of the shot, squared
    /// - `place`: 0 for the enemy closest to its exit, 1 for the next one, and so on
    /// - `without`: enemies to ignore
    int foremost(Point from, double reach, Power power, int place = 0, const std::vector<int>& without = {});

    /// Calls `call` with the number of each enemy in a circle around `from`. `reach` is the circle's radius, squared,
    /// because squared distances need no square roots.
    template <class Call>
    void within(Point from, double reach, Call call) const
    {
        for (const int enemy : walking_)
            if (all_[enemy].walks() && distance(all_[enemy].at, from) <= reach) call(enemy);
    }

    const Enemy* first() const; ///< returns the enemy closest to its exit, or null
    const Enemy& operator[](int enemy) const { return all_[enemy]; }
    const std::vector<Enemy>& all() const { return all_; }
    const std::vector<int>& walking() const { return walking_; }
    double toll() const { return toll_; } ///< returns the number of lives lost so far
    int fallen() const { return fallen_; }

    static double distance(Point a, Point b) ///< returns the squared distance
    {
        return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y);
    }

private:
    Enemy make(const EnemyKind& kind, const Route& route, double way) const;
    void suffer(Enemy& enemy);
    void lose(Enemy& enemy, double hp);
    void fall(Enemy& enemy);
    void walk(Enemy& enemy);
    void useSkill(Enemy& enemy);
    bool hasUse(const Enemy& enemy);
    void happen(Enemy& enemy);
    void summon(const Enemy& caller, int count);
    Enemy* preyOf(const Enemy& eater);

    /// Calls `call` with each enemy that the skill of `middle` can reach, except `middle` itself.
    template <class Call>
    void around(const Enemy& middle, Call call);

    double strength_, toll_each_;
    int frame_ = 0;
    std::vector<Enemy> all_;
    std::vector<Enemy> called_; ///< summoned enemies, who join at the end of the frame
    std::vector<int> walking_;
    std::vector<std::pair<double, int>> reached_; ///< buffer of `foremost()`; a member so that its memory is reused
    double toll_ = 0;
    int fallen_ = 0;
};

} // namespace defence
