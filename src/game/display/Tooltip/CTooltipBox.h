#pragma once

#include "game/display/Tooltip/CTooltip.h"

struct GcqRewardModel;
struct LeagueRewardModel;
struct MonsterModel;
struct RaidRewardModel;

/// What a tier of ranks wins in a boss raid, a defence event or the conquest.
class CTooltipBox : public CTooltip {
public:
    using CTooltip::CTooltip;

    void Show(const DisplayObject& icon, const RaidRewardModel& tier);
    void ShowGcq(const DisplayObject& icon, const GcqRewardModel& tier);
};

/// What a tier of ranks wins in the arena each day.
class CTooltipLeagueReward : public CTooltip {
public:
    using CTooltip::CTooltip;

    void Show(const DisplayObject& icon, const LeagueRewardModel& tier);
};

/// A monster that waits in a stage.
class CTooltipMonster : public CTooltip {
public:
    using CTooltip::CTooltip;

    void Show(const DisplayObject& marker, const MonsterModel& monster);
};
