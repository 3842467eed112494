#pragma once

#include <map>
#include <memory>

#include "lib/Updater.h"

struct Hero;

/// Counts down the remaining time of all heroes who are in training.
class HeroTrainManager : public Updater {
public:
    static HeroTrainManager& getManager();
    ~HeroTrainManager() { tickOff(); }

    bool is_tick = false;

    void addHeroTrain(const std::shared_ptr<Hero>& hero);
    void removeHero(const Hero& hero);
    void tickOn();
    void tickOff();

private:
    void tick();

    std::map<int, std::shared_ptr<Hero>> hero_train_map; ///< heroes in training, by id; `HeroData` has the same objects
    int main_count = 0;                                  ///< seconds until the ticks end; no training lasts longer
};
