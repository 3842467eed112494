#pragma once

#include "game/display/Simple/TowerStatGauge.h"

struct HeroUpgradeModel;

/// Attack, speed and range of a tower's level, compared with the highest possible values.
class TowerStats : public Clip {
public:
    using Clip::Clip;

    void Build(const HeroUpgradeModel& step);
    void Clear();

private:
    TowerStatGauge& instGaugeAtk = part("instGaugeAtk");
    TowerStatGauge& instGaugeSpd = part("instGaugeSpd");
    TowerStatGauge& instGaugeRange = part("instGaugeRange");
};
