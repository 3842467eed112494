/*
 * Counts down `train_remain` in the shared `Hero` objects themselves. The first hero with time
 * left starts the ticks, and `main_count` decides when they end. Each tick shortens all times,
 * drops the heroes who are done, and then calls `update()`.
 */
#include "game/control/HeroTrainManager.h"

#include <algorithm>

#include "game/data/PlayerScoped.h"
#include "game/data/bean/Hero.h"
#include "lib/TickGenerator.h"

HeroTrainManager& HeroTrainManager::getManager()
{
    static HeroTrainManager& the = *new HeroTrainManager; // never deleted, because heroes may outlive `main()`
    static const PlayerScoped of_player(the);
    return the;
}

void HeroTrainManager::addHeroTrain(const std::shared_ptr<Hero>& hero)
{
    if (hero->train_remain <= 0) return;
    hero_train_map[hero->hero_id] = hero;
    // The longest training decides: after heroes with 30 and 50 seconds, the count is 50.
    // `removeHero()` doesn't lower it, so the ticks may go on with an empty map.
    main_count = std::max(main_count, hero->train_remain);
    tickOn();
}

void HeroTrainManager::removeHero(const Hero& hero)
{
    hero_train_map.erase(hero.hero_id);
}

void HeroTrainManager::tickOn()
{
    // Keeps a second hero from registering the same tick again.
    if (is_tick) return;
    TickGenerator::register_({this, &HeroTrainManager::tick});
    is_tick = true;
}

void HeroTrainManager::tickOff()
{
    if (!is_tick) return;
    main_count = 0;
    TickGenerator::unregister({this, &HeroTrainManager::tick});
    hero_train_map.clear();
    is_tick = false;
}

void HeroTrainManager::tick()
{
    main_count -= TickGenerator::seconds;
    std::erase_if(hero_train_map, [](const auto& entry) {
        int& remain = entry.second->train_remain;
        remain = std::max(0, remain - TickGenerator::seconds);
        return remain == 0;
    });
    if (main_count <= 0) tickOff();
    update();
}
