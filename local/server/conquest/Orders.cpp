// The orders of players in a war, and how they are carried out.

#include <algorithm>
#include <sstream>

#include "War.h"

namespace conquest {

namespace {

/// Returns the heroes in an order such as "go 9 0 1" or "lead 0 1".
std::vector<int> heroesIn(const std::string& words)
{
    std::istringstream stream(words);
    std::string what;
    stream >> what;
    int number = 0;
    // The first number after "go" is the place, so it is skipped: "go 9 0 1" gives heroes 0 and 1.
    // Other orders, such as "healing 9", give none.
    if (what == "go") stream >> number;
    std::vector<int> heroes;
    while ((what == "go" || what == "lead") && stream >> number) heroes.push_back(number);
    return heroes;
}

} // namespace

std::string War::order(int player, const std::string& words, int number)
{
    constexpr int patience = 60 * ticks_a_second;
    if (player < 0 || player >= seats) return "unknown"; // `player` may come from a damaged saved game
    if (words == "come") return welcome(player), "";
    const std::string refused = obey(player, words, number);
    // A refused order must not prolong the player's lead, so everything below runs only after
    // `obey()` has succeeded.
    if (!refused.empty()) return refused;
    const std::vector<int> heroes = heroesIn(words);
    for (int i = 0; i < heroes_each; ++i) {
        Hero& hero = heroes_[player * heroes_each + i];
        const bool is_meant = std::ranges::count(heroes, i) > 0 && !hero.hasFallen();
        // A hero named now counts as led. One led earlier stays so only if its time hasn't run
        // out; fallen heroes are never added.
        hero.has_order = is_meant || (hero.has_order && now_ < hero.led_until);
        if (hero.has_order) hero.led_until = now_ + patience;
    }
    // Players who give orders save their power for the right moment.
    Player& one = players_[player];
    // The minute counts from when the power is ready, not from the order. If lightning is used at
    // tick 200, the power is ready at 290, and the server leaves it alone until 410.
    one.casts_until = std::max(one.casts_until, std::max(one.power_ready, now_) + patience);
    return "";
}

std::string War::obey(int player, const std::string& words, int number)
{
    std::istringstream stream(words);
    std::string what;
    stream >> what;
    if (isOver()) return "over";
    if (what == "seat") {
        std::vector<Soldier> army;
        for (Soldier soldier; stream >> soldier.id >> soldier.atk >> soldier.hp;) army.push_back(soldier);
        Player& one = players_[player];
        // `arm()` reads the team from here, so it has to survive the reset. Score, order number
        // and the power's rest start again from zero.
        one = {.team = one.team, .acts_at = one.acts_at, .pause = one.pause};
        arm(player, army);
        welcome(player);
        return "";
    }
    const std::vector<int> heroes = heroesIn(words);
    // `send()` uses these numbers as indices without checking them, so one bad number refuses the
    // whole order.
    if (std::ranges::any_of(heroes, [](int hero) { return hero < 0 || hero >= heroes_each; })) return "unknown";
    if (what == "lead") return "";
    int place = nobody;
    stream >> place;
    if (!stream || place < 0 || place >= places) return "unknown";
    // An unknown word gives the index just past the last power, which `use()` refuses.
    if (what != "go") return use(player, int(std::ranges::find(powers, what) - std::begin(powers)), place, number);
    return send(player, place, heroes, number);
}

/// Carries out the order "come", which the server gives when a player arrives.
void War::welcome(int player)
{
    constexpr int looks_around = 15 * ticks_a_second;
    Player& one = players_[player];
    one.casts_until = std::max(one.casts_until, now_ + looks_around);
    one.power_ready = std::min(one.power_ready, now_);
    for (Hero& hero : heroes_) {
        if (hero.player != player) continue;
        hero.led_until = std::max(hero.led_until, now_ + looks_around);
        // Backdates the fall so that the waiting time is already over, and `comeBack()` revives
        // the hero at the next tick.
        if (hero.hasFallen()) hero.since = now_ - back_after;
    }
}

/// Turns a hero round on the road if that is the shorter way to the new goal.
void War::turnRound(Hero& hero)
{
    // After 6 of 16 ticks, going on costs 10 plus the way from `next`, and turning costs 6 plus
    // the way from `place`. If both are equal, the hero goes on.
    const int gone = now_ - hero.since, left = road_ticks - gone;
    if (left + land_.ticks(hero.team, hero.next, hero.goal) <= gone + land_.ticks(hero.team, hero.place, hero.goal))
        return;
    std::swap(hero.place, hero.next);
    // The way back takes as long as the hero has walked: after 6 ticks, `since` becomes 10 ticks
    // ago, so 6 remain.
    hero.since = now_ - left;
}

std::string War::send(int player, int place, const std::vector<int>& heroes, int number)
{
    bool is_obeyed = false;
    for (const int i : heroes) {
        Hero& hero = heroes_[player * heroes_each + i];
        if (!hero.isThere() || hero.hasFallen()) continue;
        // Set before the number is checked, so a late or repeated order isn't reported as
        // "fallen".
        is_obeyed = true;
        if (number > 0 && number <= hero.ordered) continue; // a newer order has arrived before this one
        hero.ordered = std::max(hero.ordered, number);
        // Setting off again for the same goal would lose the progress on the road.
        if (hero.goal == place) continue;
        hero.goal = place;
        if (hero.next != nobody)
            turnRound(hero);
        else if (hero.place != place)
            setOff(hero);
    }
    return is_obeyed ? "" : "fallen";
}

std::string War::use(int player, int power, int place, int number)
{
    // The order must match that of `powers`, because `obey()` passes an index into that array.
    enum { lightning, healing, courage };
    constexpr double damage_share = 0.3, heal_share = 0.4;
    constexpr int power_rests = 45 * ticks_a_second, brave_for = 15 * ticks_a_second;
    // Lightning can't strike the same hero again for 15 seconds. Otherwise, six enemies together could defeat any hero.
    constexpr int safe_for = 15 * ticks_a_second;
    Player& one = players_[player];
    if (power == int(std::size(powers))) return "unknown";
    // Comes before the check for rest, so that a repeated order that has already worked isn't
    // answered with "rests".
    if (number > 0 && number <= one.ordered) return "";
    if (now_ < one.power_ready) return "rests";
    bool has_worked = false, was_struck = false;
    for (Hero& hero : heroes_) {
        if (!hero.stands() || hero.place != place) continue;
        const bool is_own = hero.team == one.team;
        const bool is_at_home = land_.at(place).home == hero.team;
        if (power == lightning && !is_own && !is_at_home) {
            was_struck |= now_ < hero.safe_until;
            if (now_ < hero.safe_until) continue;
            // A hero struck at tick 100 can be struck again from tick 130.
            hero.safe_until = now_ + safe_for;
            damage(hero, damage_share * hero.own.hp, player);
        } else if (power == healing && is_own && hero.hp < hero.own.hp) {
            hero.hp = std::min(hero.own.hp, hero.hp + heal_share * hero.own.hp);
        } else if (power == courage && is_own) {
            hero.brave_until = now_ + brave_for;
        } else {
            // Heroes whom the power doesn't affect must not count as a success.
            continue;
        }
        has_worked = true;
    }
    // Returns before anything is stored, so a power without effect needs no rest and the same
    // order number can be tried again.
    if (!has_worked) return was_struck ? "struck" : "useless";
    one.ordered = std::max(one.ordered, number);
    one.power_ready = now_ + power_rests;
    casts_[place] = {power, now_, player};
    return "";
}

} // namespace conquest
