/*
 * Shows the roster in one of several sort orders, and the details of the chosen hero.
 * `BuildRoster()` fills the list and `BuildPageCurSelectHero()` everything that depends on the
 * choice. They run in this order, because the first hero can be looked up only in a filled list.
 * `hero_` and `order_` are the state that the handlers share, and `hero_` is null when there is
 * nobody to show.
 */
#include "game/display/page/sub/HeroPage.h"

#include "game/common/SoundControl.h"
#include "game/control/GameVarControl.h"
#include "game/data/GameData.h"
#include "game/data/model/PlayerModels.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/sub/HeroEquipPage.h"
#include "game/display/page/sub/HeroRebirthPage.h"
#include "game/display/popup/hero/HeroDetailPopup.h"
#include "game/display/popup/main/DecidePopup.h"
#include "game/display/popup/main/SimplePopup.h"
#include "game/logic/HeroLogic.h"
#include "lib/L.h"

const Announce<HeroPage> announced{
    {.key = "hero", .level = 2, .back_to = "frame", .tracked_as = "영웅 화면", .tracked_twice = true}};

namespace {

/// Text keys of the sort orders. The index is the `mode` of `HeroData::getHeroListWithSort()`.
constexpr const char* orders[] = {"UI_HERO_PAGE_TEXT_SORT_DEFAULT", "UI_HERO_PAGE_TEXT_SORT_GRADE",
                                  "UI_HERO_PAGE_TEXT_SORT_ATTACK", "UI_HERO_PAGE_TEXT_SORT_LEVEL",
                                  "UI_HERO_PAGE_TEXT_SORT_GRADE_REVERSE"};

} // namespace

void HeroPage::onCreated()
{
    instUIPlayerEquip.SetSprite(*this);
    instSlotSkillBundle.SetSprite(*this);
    instSlotBundle.chosen = [this](const std::shared_ptr<Hero>& hero) {
        // If the tutorial check fails, the earlier hero is built again, which puts the list's
        // selection back on the hero whose details are shown.
        BuildPageCurSelectHero(TutorialLogic::chkTutorial("select_hero") ? hero : hero_);
    };

    onTap(btn_sort, "btn_click1", "btn_sort", [this] { changeOrder(); });
    onTap(btn_equip, "btn_click1", "equip", [this] {
        if (hero_) Page::open<HeroEquipPage>(hero_);
    });
    onTap(btn_rebirth, "btn_click1", "rebirth", [this] { rebirth(); });
    onTap(btn_discharge, "btn_click1", "hero_fire", [this] { discharge(); });
    onTap(instSlotHeroCur, "btn_click1", "select_hero",
          [this] { HeroDetailPopup::load(instSlotHeroCur.getHeroModel()); });
}

void HeroPage::onActivated()
{
    GameVarControl::save("Hero", false);
    instSlotBundle.CleanPage();
    BuildRoster();
    BuildPageCurSelectHero(instSlotBundle.FindHero(0));
}

void HeroPage::onDeactivated()
{
    // Each new visit begins with the default order.
    order_ = 0;
}

void HeroPage::onChanged()
{
    // Compares the objects, not just the ids. If `HeroData` has replaced the hero's object, the
    // hero counts as gone and the first in the list is chosen.
    const bool is_here = hero_ && HeroData::getHero(hero_->hero_id) == hero_;
    if (!is_here) instSlotBundle.CleanPage(); // the shown hero is gone, so the list's current page may be empty
    BuildRoster();
    BuildPageCurSelectHero(is_here ? hero_ : instSlotBundle.FindHero(0));
}

void HeroPage::BuildRoster()
{
    const auto heroes = HeroData::getHeroListWithSort(order_);
    const auto vip = GameData::getVip();
    btn_sort.setLabel(L::g(orders[order_]));
    text_hero_count.setText(std::to_string(heroes.size()) + "/" + std::to_string(vip ? vip->hero_max : 0));
    text_vip_msg.setText(vip ? vip->hero_view_msg : "");
    instSlotBundle.Build(heroes);
}

void HeroPage::BuildPageCurSelectHero(const std::shared_ptr<Hero>& hero)
{
    const auto model = hero ? hero->model() : nullptr;
    // Must come before the assignment to `hero_`. The animation plays for a newly chosen hero, but
    // not when the same hero is redrawn after a change.
    if (hero && hero != hero_) instStage.playFrom(1);
    hero_ = hero;
    instSlotBundle.DisplaySelected(hero);
    btn_equip.enable(hero != nullptr);
    btn_discharge.enable(hero != nullptr);
    // This only shows a mark over the button. `rebirth()` can still be tapped, and explains why
    // the hero can't be reborn.
    btn_rebirth_disable.visible = !model || model->rebirth_hero <= 0;
    instSlotHeroCur.BuildOnHero(hero);
    instUIPlayerEquip.BuildEquipOnHero(hero);
    instUIStats.BuildOn(model);
    instSlotSkillBundle.Build(model);
}

void HeroPage::changeOrder()
{
    // Wraps around after the last of the five orders: 3 becomes 4, and 4 becomes 0.
    order_ = (order_ + 1) % int(std::size(orders));
    // Starts again at the first page and chooses the first hero of the new order, instead of
    // keeping the earlier choice.
    onActivated();
}

void HeroPage::rebirth() const
{
    const auto model = hero_ ? hero_->model() : nullptr;
    if (!model) return;
    if (model->rebirth_hero <= 0) return SimplePopup::load(L::g("UI_HERO_TEXT_ERROR_NO_COND_HERO"));
    HeroRebirthPage::load(hero_);
}

void HeroPage::discharge() const
{
    const auto model = hero_ ? hero_->model() : nullptr;
    if (!model) return;
    const char* question =
        hero_->isPlaced() ? "UI_HERO_TEXT_HERO_FIRE_DECIDE_MSG_PLACED" : "UI_HERO_TEXT_HERO_FIRE_DECIDE_MSG";
    // The callback keeps the id, not the page's `hero_`, so the hero named in the question is the
    // one dismissed even if the choice changes meanwhile.
    DecidePopup::load(L::g(question, model->grade, model->name),
                      [hero_id = hero_->hero_id] { HeroLogic::fire(hero_id); });
}
