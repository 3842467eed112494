#pragma once

#include "game/data/model/HeroModel.h"
#include "game/display/Tooltip/CTooltip.h"

/// Tells what a hero's skill does.
class CTooltipSkill : public CTooltip {
public:
    using CTooltip::CTooltip;

    void Show(const DisplayObject& icon, const HeroModel::Skill& skill, bool for_defence);
};
