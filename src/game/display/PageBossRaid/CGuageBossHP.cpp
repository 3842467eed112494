/*
 * Scales the bar's mask to the share of health left, so 300 of 1200 gives 0.25, and writes the
 * percentage. A maximum of 0 counts as no health.
 */
#include "game/display/PageBossRaid/CGuageBossHP.h"

#include <algorithm>

#include "game/data/RaidData.h"

const Announce<CGuageBossHP> announced;

void CGuageBossHP::Build()
{
    const Raid& raid = RaidData::raid;
    const double left = raid.event_hp_max > 0 ? double(raid.event_hp) / double(raid.event_hp_max) : 0;
    instMask.scale_x = std::clamp(left, 0.0, 1.0);
    instTxt.setText(std::to_string(RaidData::getBossHp()) + "%");
}
