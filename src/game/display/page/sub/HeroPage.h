/*
 * Binds the named parts of the page to typed references and holds the two values that its methods
 * share, the chosen hero and the sort order.
 */
#pragma once

#include "game/display/Hero/CSlotSkillBundle.h"
#include "game/display/Hero/CUIStats.h"
#include "game/display/PageHero/CPlayerEquip.h"
#include "game/display/PageHero/CSlotHeroBundleHeroPage.h"
#include "game/display/Slot/CSlotHeroCur.h"
#include "game/display/page/Page.h"

/// The player's heroes. Shows everything about the chosen hero. Buttons lead to the hero's equipment, rebirth and
/// dismissal.
class HeroPage : public Page {
public:
    using Page::Page;

    void onCreated() override;
    void onActivated() override;
    void onChanged() override;
    void onDeactivated() override;

    const std::shared_ptr<Hero>& GetCurSelectHero() const { return hero_; } ///< returns the chosen hero, or null

private:
    void BuildRoster();
    // Makes the hero the current one and redraws all details. Null is allowed: it clears the
    // choice and disables the equipment and dismissal buttons.
    void BuildPageCurSelectHero(const std::shared_ptr<Hero>& hero);
    // Also resets the choice to the first hero, because it activates the page again.
    void changeOrder();
    void rebirth() const;
    void discharge() const;

    TextField& text_hero_count = part("text_hero_count");
    TextField& text_vip_msg = part("text_vip_msg");
    CSlotHeroBundleHeroPage& instSlotBundle = part("instSlotBundle");
    Clip& instStage = part("instStage");
    // This slot lies inside `instStage`, hence the path with a dot.
    CSlotHeroCur& instSlotHeroCur = part("instStage.instSlotHeroCur");
    CPlayerEquip& instUIPlayerEquip = part("instUIPlayerEquip");
    CUIStats& instUIStats = part("instUIStats");
    CSlotSkillBundle& instSlotSkillBundle = part("instSlotSkillBundle");
    Button& btn_sort = part("btn_sort");
    Button& btn_equip = part("btn_equip");
    Button& btn_rebirth = part("btn_rebirth");
    DisplayObject& btn_rebirth_disable = part("btn_rebirth_disable");
    Button& btn_discharge = part("btn_discharge");

    // Replaced in `BuildPageCurSelectHero()` alone, which keeps the details and the list's
    // selection in step with it.
    std::shared_ptr<Hero> hero_;
    // An index into `orders` in the source file, so it must stay below the number of texts there.
    int order_ = 0;
};
