/*
 * Checks the script and the heroes of a battle against the map and the models. One usable arrival
 * and one usable hero are enough for a yes; faults of the others are only logged. `faultOf`
 * rejects the heroes that the constructor of `Towers` would leave out, and also those that could
 * do nothing in their place.
 */
#include "canBeFought.h"

#include <set>

#include "Script.h"
#include "Towers.h"
#include "lib/Log.h"

namespace defence {

namespace {

/// Returns why a hero can't be used, or an empty text.
std::string faultOf(const Hero& hero, const Models& models, const Field& field)
{
    if (!field.places.contains(hero.idx)) return "the map has no tower place with this idx";
    if (!models.tower(hero.towerKey())) return "no tower fits its hero_type, sub_type and tower_level";
    const bool attacks = hero.atk > 0 && hero.speed > 0 && hero.range > 0;
    // A hero who can't attack is still accepted if the models have a skill for him.
    return attacks || models.skill(hero.skill_id) ? "" : "its atk, speed or range is 0";
}

} // namespace

bool canBeFought(const Models& models, const Element& map, const Element& script, const Element& heroes)
{
    const Field field(map);
    // A set, so that an unknown enemy that arrives 50 times is logged once.
    std::set<std::string> faults;
    bool has_enemies = false, has_towers = false;
    for (const Script::Arrival& arrival : Script(script.text()).arrivals) {
        const bool is_known = models.enemy(arrival.enemy), has_route = field.routes.contains(arrival.route);
        if (!is_known) faults.insert("unknown enemy " + std::to_string(arrival.enemy));
        if (!has_route) faults.insert("the map has no route " + std::to_string(arrival.route));
        // Both must hold for the same arrival: a known enemy without a route never gets onto the
        // field.
        has_enemies |= is_known && has_route;
    }
    for (const Element& element : heroes.children("hero")) {
        Hero hero;
        hero.setData(element);
        const std::string fault = faultOf(hero, models, field);
        if (!fault.empty()) faults.insert("hero with idx " + std::to_string(hero.idx) + ": " + fault);
        has_towers |= fault.empty();
    }
    if (!has_enemies) faults.insert("no enemy comes");
    if (!has_towers) faults.insert("no hero can fight");
    for (const std::string& fault : faults) Log::e("[defence]", fault);
    return has_enemies && has_towers;
}

} // namespace defence
