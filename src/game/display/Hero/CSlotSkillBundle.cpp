/*
 * Shows a hero's skills as a row of icons and describes the tapped one in a tooltip on the screen.
 * Build stores the hero model, and each tap reads the skill from it again through skillOf, so the
 * icons and the tooltip agree. SetSprite has to run before a filled slot is tapped, because show
 * uses the tooltip made there.
 */
#include "game/display/Hero/CSlotSkillBundle.h"

#include "game/common/data/ImageResource.h"

const Announce<CSlotSkillBundle> announced;

CSlotSkillBundle::CSlotSkillBundle(const ArtNode& art) : Clip(art)
{
    for (std::size_t i = 0; i < mArray.size(); ++i) {
        // Slots count from 0, but the frames count from 1.
        mArray[i]->stopAt(int(i) + 1);
        mArray[i]->onClick([this, i] { show(i); });
    }
}

void CSlotSkillBundle::SetSprite(View& screen)
{
    mpTooltip = Classes::make<CTooltipSkill>();
    mpTooltip->SetAddToMC(screen);
    // Each press on the screen hides the tooltip, even if the press begins to scroll a list.
    presses = Listening(screen, On::Press, [this] { mpTooltip->Hide(); });
}

void CSlotSkillBundle::Build(const std::shared_ptr<const HeroModel>& model)
{
    mpHeroModel = model;
    for (std::size_t i = 0; i < mArray.size(); ++i) {
        const auto* skill = skillOf(i);
        mArray[i]->alpha = skill ? 1 : 0.4;
        ImageResource::show(mArray[i]->part("instRsc"), "images", skill ? skill->image : "", "png");
    }
}

const HeroModel::Skill* CSlotSkillBundle::skillOf(std::size_t slot) const
{
    // An id of 0 or less marks an empty slot. The pointer leads into mpHeroModel, so don't keep it
    // beyond the next Build.
    return mpHeroModel && mpHeroModel->skills[slot].id > 0 ? &mpHeroModel->skills[slot] : nullptr;
}

void CSlotSkillBundle::show(std::size_t slot)
{
    const auto* skill = skillOf(slot);
    if (skill) mpTooltip->Show(*mArray[slot], *skill, slot == 0);
}
