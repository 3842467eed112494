#pragma once

#include "game/data/bean/Hero.h"
#include "game/display/Hero/CSlotSkillBundle.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/popup/Popup.h"

/// Shown after a rebirth, with the new hero's grade, stats and skills. Then leads back to the player's heroes.
class HeroRebirthSuccessPopup : public Popup {
public:
    using Popup::Popup;

    static void load(const std::shared_ptr<Hero>& hero);

    void onCreated() override;
    void onActivated(std::shared_ptr<Hero> hero);
    void onDeactivated() override;

private:
    Clip& instStage = part("instStage");
    Clip& instEffectWing = part("instEffectWing");
    CSlotHeroCur& instSlotHeroCur = part("instStage.instSlotHeroCur");
    CSlotSkillBundle& instSlotBundle = part("instSlotBundle");
    TextField& text_grade = part("text_grade");
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
};
