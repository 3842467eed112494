#pragma once

#include "game/display/Tooltip/CTooltip.h"

struct MonsterModel;
struct RankTier;

/// What a tier of ranks wins in a boss raid, a defence event or the conquest.
class CTooltipBox : public CTooltip {
public:
    using CTooltip::CTooltip;

    virtual void Show(const DisplayObject& icon, const RankTier& tier);
};

/// What a tier of ranks wins in the arena each day.
class CTooltipLeagueReward : public CTooltipBox {
public:
    using CTooltipBox::CTooltipBox;

    void Show(const DisplayObject& icon, const RankTier& tier) override;
};

/// A monster that waits in a stage.
class CTooltipMonster : public CTooltip {
public:
    using CTooltip::CTooltip;

    void Show(const DisplayObject& marker, const MonsterModel& monster);
};
