#pragma once

#include "game/display/Hero/CSlotSkillBundle.h"
#include "game/display/PageHeroRebirth/CHeroMaterialBundle.h"
#include "game/display/page/Page.h"

/// The screen for a rebirth, which turns a hero into one of the next grade and consumes other heroes.
class HeroRebirthPage : public Page {
public:
    using Page::Page;

    static void load(const std::shared_ptr<Hero>& hero); ///< opens the page, and a popup that explains rebirths
    /// Returns whether a rebirth may consume the hero. If not, tells the player why.
    static bool canBeConsumed(const Hero& hero);

    void onCreated() override;
    void onActivated(std::shared_ptr<Hero> hero);

    HeroData::HeroList candidates() const; ///< returns the heroes that fit the slot tapped last, the lowest level first
    void UpdateMaterialSelectHero(const std::shared_ptr<Hero>& hero); ///< puts the hero into the slot tapped last

private:
    void BuildTarget(const HeroModel* model);
    void BuildResult(const std::shared_ptr<const HeroModel>& model);
    void BuildFirstMaterialHeroVec(const HeroModel* model);
    void begin() const;

    CSlotHero& instSlotCurHero = part("instSlotCurHero");
    CSlotHero& instSlotResultHero = part("instSlotResultHero");
    CSlotSkillBundle& instSlotSkillBundle = part("instSlotSkillBundle");
    CHeroMaterialBundle& instSlotHeroBundle = part("instSlotHeroBundle");
    TextField& text_name = part("text_name");
    TextField& text_level = part("text_level");
    TextField& text_cur_grade = part("text_cur_grade");
    TextField& text_next_grade = part("text_next_grade");
    TextField& lbl_text_extend_level_info = part("lbl_text_extend_level_info");
    std::vector<TextField*> text_stat = parts<TextField>("text_stat_", 4);
    std::vector<TextField*> text_stat_add = parts<TextField>("text_stat_add_", 4);

    std::shared_ptr<Hero> hero_;
    HeroData::HeroList materials_; ///< the heroes in the slots; placeholders for missing heroes
};
