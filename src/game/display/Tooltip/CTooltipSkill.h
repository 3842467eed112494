#pragma once

#include "game/data/model/HeroModel.h"
#include "game/display/Tooltip/CTooltip.h"

/// Describes a skill of a hero.
class CTooltipSkill : public CTooltip {
public:
    using CTooltip::CTooltip;

    void Show(const DisplayObject& icon, const HeroModel::Skill& skill, bool for_defence);
};
