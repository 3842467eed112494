/*
 * Passes the display values of an upgrade step to three gauges, each with its own maximum from
 * `Value`. Range takes the prefix "+", the others keep the default "x".
 */
#include "game/display/Simple/TowerStats.h"

#include "game/data/Value.h"
#include "game/data/model/HeroModel.h"

const Announce<TowerStats> announced;

void TowerStats::Build(const HeroUpgradeModel& step)
{
    instGaugeAtk.Build(step.display_atk, Value::getNumber("MaxTowerAtk"));
    instGaugeSpd.Build(step.display_spd, Value::getNumber("MaxTowerSpd"));
    instGaugeRange.Build(step.display_range, Value::getNumber("MaxTowerRange"), "+");
}

void TowerStats::Clear()
{
    for (TowerStatGauge* gauge : {&instGaugeAtk, &instGaugeSpd, &instGaugeRange}) gauge->Clear();
}
