#include "Fight.h"

#include <algorithm>
#include <cmath>

#include "Field.h"

namespace {

constexpr int own_side = 0, other_side = 1;
constexpr int longest = 35 * 24, ///< the most frames that a battle between two squads can last
    with_boss = 25 * 24;         ///< the most frames that a battle against a boss can last

/// Returns how long a squad would take to defeat an equal squad. The unit is the time between two blows at speed 1.
double lengthOf(const Squad& squad)
{
    double hp = 0, blows = 0;
    for (const Fighter& fighter : squad.fighters) {
        hp += fighter.hp;
        blows += fighter.atk * fighter.speed;
    }
    return blows > 0 ? hp / blows : 1;
}

/// Returns the squad with the health that heroes have without equipment. Against a boss, only this health is adjusted:
/// more health has to help.
Squad withUsualHealth(Squad squad)
{
    constexpr double health_for_attack = 7.8;
    for (Fighter& fighter : squad.fighters) fighter.hp = health_for_attack * fighter.atk;
    return squad;
}

/// Returns a factor for the health of all fighters, so that the battle has the right length for viewers. Otherwise,
/// battles between heroes with a strong attack would end immediately, and other battles would take too long.
double enduranceFor(const Squad& own, const Squad& other)
{
    constexpr double length = 0.5;
    if (other.isBoss()) return length / lengthOf(withUsualHealth(own));
    return length / std::sqrt(lengthOf(own) * lengthOf(other));
}

double timesOfForm(const Warrior& warrior, const Warrior&)
{
    return Odds::timesOf(warrior.form);
}

double timesOfLineUp(const Warrior& warrior, const Warrior& foe)
{
    return (warrior.is_beside_own_race ? Odds::more : 1) * warrior.timesAgainst(foe);
}

/// Returns by how many percent an advantage, such as the line-up, increases a squad's damage. `timesOf` returns the
/// factor that this advantage gives to a fighter against an enemy.
int helpOf(double (*timesOf)(const Warrior&, const Warrior&), const std::vector<Warrior>& warriors, int side)
{
    double with = 0, without = 0;
    for (const Warrior& warrior : warriors)
        for (const Warrior& foe : warriors) {
            if (warrior.side != side || foe.side == side) continue;
            const double strikes = warrior.atk * warrior.timesAgainst(foe) * foe.full_hp;
            with += strikes;
            without += strikes / timesOf(warrior, foe);
        }
    return without > 0 ? int(std::lround(100 * (with / without - 1))) : 0;
}

} // namespace

Fight::Fight(Squad own, Squad other, unsigned seed)
    : own_(std::move(own)), other_(std::move(other)), seed_(seed),
      field_(own_, other_, enduranceFor(own_, other_), seed)
{
    const int last = other_.isBoss() ? with_boss : longest;
    while (frames() < last && field_.stands(own_side) && field_.stands(other_side)) field_.frame();
}

/// If both squads survive until the time is up, the one with more health left, in percent, wins. A squad that survives
/// a battle against a boss always wins.
bool Fight::won() const
{
    return field_.stands(own_side) && (other_.isBoss() || field_.left(own_side) > field_.left(other_side));
}

std::int64_t Fight::damage() const
{
    return std::int64_t(field_.taken(other_side));
}

void Fight::write(Reply::Element answer, const std::string& place) const
{
    auto battle = answer.add("battle");
    battle.set("result", won() ? "Win" : "Lose");
    battle.set("seed", std::to_string(seed_));
    battle.set("place", place);
    battle.set("frames", frames());
    for (const Squad* squad : {&own_, &other_}) {
        auto element = battle.add("squad");
        element.set("name", squad->name);
        element.set("power", squad->power());
        element.set("runes", int(std::lround(100 * squad->helpOfRunes())));
        element.set("boss", squad->isBoss());
        const int side = squad == &own_ ? own_side : other_side;
        element.set("form", helpOf(timesOfForm, field_.warriors(), side));
        element.set("line_up", helpOf(timesOfLineUp, field_.warriors(), side));
        for (const Warrior& warrior : field_.warriors()) {
            if (warrior.side != side) continue;
            auto one = element.add("fighter");
            one.set("place", warrior.place);
            one.set("hero_id", warrior.hero_id);
            one.set("level", warrior.level);
            one.set("form", warrior.form);
            one.set("at_home", warrior.is_beside_own_race);
            one.set("hp", std::to_string(std::int64_t(warrior.full_hp)));
        }
    }
    battle.set("events", field_.log());
}
