#pragma once

#include "game/display/Tooltip/CTooltip.h"

struct MonsterModel;
struct RankTier;

/// Describes the reward for a range of ranks in a boss raid, a defence event or a conquest.
class CTooltipBox : public CTooltip {
public:
    using CTooltip::CTooltip;

    virtual void Show(const DisplayObject& icon, const RankTier& tier);
};

/// Describes the daily reward for a range of ranks in the arena.
class CTooltipLeagueReward : public CTooltipBox {
public:
    using CTooltipBox::CTooltipBox;

    void Show(const DisplayObject& icon, const RankTier& tier) override;
};

/// Describes a monster of a stage.
class CTooltipMonster : public CTooltip {
public:
    using CTooltip::CTooltip;

    void Show(const DisplayObject& marker, const MonsterModel& monster);
};
