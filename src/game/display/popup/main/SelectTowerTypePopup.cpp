/*
 * Shows a hero's two towers side by side and places the chosen one. `onActivated()` stores the
 * place and the hero, and builds both branches from them. `choose()` passes these to the town's
 * tower layer and closes the popup. `onDeactivated()` ends the town's editing, whether or not a
 * tower was chosen.
 */
#include "game/display/popup/main/SelectTowerTypePopup.h"

#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/page/top/FramePage.h"

const Announce<SelectTowerTypePopup> announced{{.key = "select_tower_type"}};

// Finds the parts by their letter: "A" gives `instPosA`, `text_A_tower_name` and `instAStats`, so
// the layout has to keep this pattern for both branches.
SelectTowerTypePopup::Branch SelectTowerTypePopup::branchOf(const std::string& letter) const
{
    return {part("instPos" + letter), part("text_" + letter + "_tower_name"), part("text_" + letter + "_job_grade"),
            part("text_" + letter + "_desc"), part("inst" + letter + "Stats")};
}

void SelectTowerTypePopup::onCreated()
{
    onTap(btn_select_type_A, "btn_click1", [this] { choose(TowerKind::A); });
    onTap(btn_select_type_B, "btn_click1", [this] { choose(TowerKind::B); });
    onTap(btn_early, "btn_click1", TutorialLogic::alert);
}

void SelectTowerTypePopup::onActivated(int place, std::shared_ptr<Hero> hero)
{
    mSelectIdx = place;
    mSelectedHero = std::move(hero);
    instHero.BuildOn(mSelectedHero);
    a_.build(*mSelectedHero, TowerKind::A);
    b_.build(*mSelectedHero, TowerKind::B);
    // Exactly one of the two buttons is visible; during the tutorial, the second tower can be seen
    // but not chosen.
    btn_select_type_B.visible = GameData::tutorialIsOver();
    btn_early.visible = !btn_select_type_B.visible;
}

void SelectTowerTypePopup::Branch::build(const Hero& hero, int branch) const
{
    const TowerKind kind = TowerKind::of(hero, branch);
    // Removes the picture of the hero shown before, which would otherwise stay under the new one.
    instPos.removeAll();
    if (const auto tower = kind.draw()) instPos.add(tower);

    // Cleared before the early return, so a hero without a model or upgrade doesn't show the
    // previous hero's texts.
    for (TextField* text : {&tower_name, &job_grade, &desc}) text->setText("");
    stats.Clear();
    const auto model = hero.model();
    const auto step = model ? HeroData::getUpgrade(model->type, branch, kind.level) : nullptr;
    if (!step) return;
    tower_name.setText(step->getTowerStr());
    job_grade.setText(step->name);
    job_grade.setColor(CDrovutil::GetColorOnGrade(step->class_level));
    desc.setText(step->display_talent);
    stats.Build(*step);
}

void SelectTowerTypePopup::choose(int branch)
{
    // If the town's page isn't there, nothing is placed, but the popup still closes.
    if (const auto town = Page::find<FramePage>()) town->instTowerLayer.deployTower(mSelectIdx, mSelectedHero, branch);
    close();
}

void SelectTowerTypePopup::onDeactivated()
{
    if (const auto town = Page::find<FramePage>()) town->instTowerLayer.endEditing();
    a_.instPos.removeAll();
    b_.instPos.removeAll();
}
