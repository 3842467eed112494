#pragma once

#include "game/data/model/HeroModel.h"
#include "game/display/Tooltip/CTooltipSkill.h"
#include "game/display/View.h"

/// The three skills of a hero, for the defence, for the arena and a special one. A tapped one tells what it does.
class CSlotSkillBundle : public Clip {
public:
    using Clip::Clip;

    void Create();
    void SetSprite(View& screen); ///< which carries the tooltip until the next press
    void Clean();
    void Build(const std::shared_ptr<const HeroModel>& model);

private:
    const HeroModel::Skill* skillOf(std::size_t slot) const; ///< null when the hero has none there
    void show(std::size_t slot);

    std::vector<Clip*> mArray = parts<Clip>("instSlot_", 3);
    std::shared_ptr<const HeroModel> mpHeroModel;
    std::shared_ptr<CTooltipSkill> mpTooltip;
    Listening presses;
};
