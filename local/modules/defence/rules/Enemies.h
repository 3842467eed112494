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
        int left = 0;    ///< frames
        double harm = 0; ///< in each of them
    };

    const EnemyKind* kind;
    const Route* route;
    double way; ///< pixels that it has come
    Point at;   ///< its feet
    double hp, full_hp;
    int shields;
    int rests; ///< frames until it may prepare its skill

    State state = State::Walks;
    int ended = 0;     ///< the frame in which it fell or left
    double hurt = 0;   ///< lost in this frame
    double healed = 0; ///< won in this frame
    bool blocked = false;

    int prepares = 0; ///< frames until its skill happens; 0: it prepares none
    int hurries = 0;  ///< frames that another's haste still drives it
    int steady = 0;   ///< frames in which nothing stuns it
    std::array<Suffering, ailments> sufferings;

    bool walks() const { return state == State::Walks; }
    bool suffers(Ailment ailment) const { return sufferings[std::size_t(ailment)].left > 0; }
    double ahead() const { return route->length() - way; } ///< pixels to the end
    Point middle() const { return {at.x, at.y + kind->hit_y}; }
};

/// All who have come to this battle. An enemy is known by its place in the list, also when it has fallen.
class Enemies {
public:
    Enemies(double strength, double toll) : strength_(strength), toll_each_(toll) {}

    void arrive(const EnemyKind& kind, const Route& route);
    void frame();

    void strike(int enemy, const Harm& harm);

    /// The one nearest to its end among those within reach whom the power can strike; or the second, third and so on,
    /// and the first again when there are fewer. -1 when there is nobody.
    int foremost(Point from, double reach, Power power, int place = 0, const std::vector<int>& without = {});

    /// Calls it with the number of each enemy whose feet are within reach (squared).
    template <class Call>
    void within(Point from, double reach, Call call) const
    {
        for (const int enemy : walking_)
            if (all_[std::size_t(enemy)].walks() && distance(all_[std::size_t(enemy)].at, from) <= reach) call(enemy);
    }

    const Enemy* first() const; ///< who is nearest to its end; null: nobody walks
    const Enemy& operator[](int enemy) const { return all_[std::size_t(enemy)]; }
    const std::vector<Enemy>& all() const { return all_; }
    const std::vector<int>& walking() const { return walking_; }
    double toll() const { return toll_; } ///< lives taken so far
    int fallen() const { return fallen_; }

    static double distance(Point a, Point b) ///< squared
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

    /// Calls it with all others within reach of one's skill.
    template <class Call>
    void around(const Enemy& middle, Call call);

    double strength_, toll_each_;
    int frame_ = 0;
    std::vector<Enemy> all_;
    std::vector<Enemy> called_; ///< by others: they join when the frame ends
    std::vector<int> walking_;
    std::vector<std::pair<double, int>> reached_; ///< kept between calls for its room
    double toll_ = 0;
    int fallen_ = 0;
};

} // namespace defence
