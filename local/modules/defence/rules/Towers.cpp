/*
 * Turns the server's heroes into towers that load and fire frame by frame. The constructor keeps
 * only heroes with both a model and a place on the map, so `kind` isn't null in the list, while
 * `skill` may be. `frame` has to run once per battle frame, because readiness and rests are
 * counted in calls.
 */
#include "Towers.h"

#include <algorithm>

namespace defence {

void Hero::setData(const Element& hero)
{
    constexpr double most_atk = 1e9, most_speed = 1000, most_reach = 2000 * 2000;
    Bean::setData(hero);
    atk = within(atk, 0, most_atk);
    hero_atk = within(hero_atk, 0, most_atk);
    speed = within(speed, 0, most_speed);
    range = within(range, 0, most_reach);
}

int Hero::towerKey() const
{
    constexpr const char* races[] = {"Heaven", "Dark", "Nature", "Mortal"};
    const auto race = std::find(std::begin(races), std::end(races), hero_type) - std::begin(races);
    // Dark with sub_type 2 and tower_level 3 gives 223. An unknown race gives 5 hundreds.
    return int(race + 1) * 100 + sub_type * 10 + tower_level;
}

Towers::Towers(const Models& models, const Field& field, const Element& heroes)
{
    for (const Element& element : heroes.children("hero")) {
        Tower tower;
        tower.hero.setData(element);
        tower.kind = models.tower(tower.hero.towerKey());
        tower.skill = models.skill(tower.hero.skill_id);
        const auto place = field.places.find(tower.hero.idx);
        if (!tower.kind || place == field.places.end()) continue;
        tower.at = place->second;
        all_.push_back(std::move(tower));
    }
}

void Towers::frame(Enemies& enemies, Bullets& bullets)
{
    constexpr double frames = 1000;
    for (Tower& tower : all_) {
        if (tower.rests > 0) --tower.rests;
        ++tower.attacked;
        // A speed of 250 adds 0.25, so the next attack is due after 4 frames. While `shoot`
        // returns false, readiness stays at 1 and the tower tries again in the next frame.
        tower.readiness = std::min(1.0, tower.readiness + tower.hero.speed / frames);
        if (tower.readiness < 1 || !bullets.shoot(tower, enemies)) continue;
        tower.readiness = 0;
        tower.attacked = 0;
    }
}

} // namespace defence
