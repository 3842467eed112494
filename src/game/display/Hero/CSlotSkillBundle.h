#pragma once

#include "game/data/model/HeroModel.h"
#include "game/display/Tooltip/CTooltipSkill.h"
#include "game/display/View.h"

/// The three skills of a hero: for the defence, for the arena and a special one. A tap on a skill describes it.
class CSlotSkillBundle : public Clip {
public:
    explicit CSlotSkillBundle(const ArtNode& art);

    void SetSprite(View& screen); ///< adds the tooltip for tapped skills to the screen
    void Build(const std::shared_ptr<const HeroModel>& model);

private:
    const HeroModel::Skill* skillOf(std::size_t slot) const; ///< returns null if the hero has no skill in this slot
    void show(std::size_t slot);

    std::vector<Clip*> mArray = parts<Clip>("instSlot_", 3);
    std::shared_ptr<const HeroModel> mpHeroModel;
    std::shared_ptr<CTooltipSkill> mpTooltip;
    Listening presses;
};
