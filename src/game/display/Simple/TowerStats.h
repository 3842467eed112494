#pragma once

#include "game/display/Simple/TowerStatGauge.h"

struct HeroUpgradeModel;

/// What a step of a tower line makes of its hero: attack, speed and range against the highest that there are.
class TowerStats : public Clip {
public:
    explicit TowerStats(const ArtNode& art);

    void Build(const HeroUpgradeModel& step);
    void Clear();

private:
    TowerStatGauge& instGaugeAtk = part("instGaugeAtk");
    TowerStatGauge& instGaugeSpd = part("instGaugeSpd");
    TowerStatGauge& instGaugeRange = part("instGaugeRange");
};
