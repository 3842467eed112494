/*
 * Draws both upgrade branches of a hero's tower as rows of cells and handles upgrading from a
 * detail panel. A tapped cell goes to showDetail, the panel's callback sends the upgrade through
 * HeroLogic, and the reply reopens the popup with the branch that grew. The pair built_ records
 * the levels on screen, so onChanged can tell when the hero has moved past them and rebuild the
 * rows.
 */
#include "game/display/popup/main/AdvanceTowerPopup.h"

#include "game/common/SoundControl.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/popup/main/FuncDescPopup.h"
#include "game/logic/HeroLogic.h"
#include "lib/L.h"
#include "lib/NumUtil.h"

const Announce<AdvanceTowerPopup> announced{{.key = "advance_tower", .width = 1280}};

namespace {

constexpr int levels = 4;

/// Returns the levels of the hero's tower, by upgrade branch.
std::pair<int, int> levelsOf(const Hero& hero)
{
    return {hero.sub_type1, hero.sub_type2};
}

/// Opens the popup again to show the upgrade, unless the player has closed it meanwhile.
void showGrown(int hero_id, int branch)
{
    if (!GameView::chkPopupDup("advance_tower")) return;
    GameView::unloadPopupByKey("advance_tower");
    // The hero is looked up again by id, so the new popup doesn't depend on the object that the
    // closed one held.
    Popup::open<AdvanceTowerPopup>(HeroData::getHero(hero_id), branch);
}

} // namespace

AdvanceTowerPopup::Row AdvanceTowerPopup::rowOf(int branch) const
{
    // The letter completes the part names, such as instTypeA_ and instArrowA_01. Four cells need
    // only three arrows, one between each pair of neighbours.
    const std::string letter = branch == TowerKind::A ? "A" : "B";
    return {branch,
            parts<CSlotAdvanceTower>("instType" + letter + "_", levels),
            {&part<Clip>("instArrow" + letter + "_01"), &part<Clip>("instArrow" + letter + "_12"),
             &part<Clip>("instArrow" + letter + "_23")}};
}

void AdvanceTowerPopup::onCreated()
{
    constexpr int tower_upgrades = 6;
    onTap(btn_help, "btn_click1", "help", [] { Popup::open<FuncDescPopup>(tower_upgrades); });
    instCollisionMedal.onClick([this] { instTooltipMedal.visible = !instTooltipMedal.visible; });
    for (const Row* row : {&a_, &b_})
        for (CSlotAdvanceTower* cell : row->cells)
            cell->picked = [this](CSlotAdvanceTower& tapped) { showDetail(tapped); };
    const auto grow = [this](int branch) {
        // The id is captured by value, because hero_ may already be another hero when the reply
        // arrives.
        HeroLogic::upgrade(hero_->hero_id, branch, [id = hero_->hero_id, branch] { showGrown(id, branch); });
    };
    instDxDetailTower.Create(grow, [this] { hideDetail(); });
}

void AdvanceTowerPopup::onActivated(std::shared_ptr<Hero> hero, int built_branch)
{
    hero_ = std::move(hero);
    instTooltipMedal.visible = false;

    const auto model = hero_->model();
    instIconJob.stopAt(CDrovutil::GetFrameIndexOnJob(model->type));
    text_level.setText(L::g("UI_TEXT_LEVEL", hero_->level));
    text_name.setText(model->name);
    text_name.setColor(CDrovutil::GetColorOnGrade(model->grade));
    text_atype.setText(model->getATypeStr());
    text_btype.setText(model->getBTypeStr());
    // Must come before onChanged: build stores the levels in built_, so onChanged finds no
    // difference and doesn't rebuild the rows over the upgrade animation.
    build(built_branch);
    onChanged();
}

void AdvanceTowerPopup::onChanged()
{
    text_money_medal.setText(CDrovutil::ConvertTenThousand(GameData::player->medal));
    medals.setText(NumUtil::commaInt(GameData::player->medal));
    if (built_ != levelsOf(*hero_)) build(0); // built on another device
}

void AdvanceTowerPopup::build(int built_branch)
{
    built_ = levelsOf(*hero_);
    build(a_, built_branch);
    build(b_, built_branch);
    hideDetail();
}

void AdvanceTowerPopup::build(const Row& row, int built_branch)
{
    // With 2 levels built, cells 1 and 2 are enabled, cell 3 can be built and cell 4 is disabled.
    // Cell 2 gets the last argument as true, being the highest one built, and the arrows stop at
    // frames 1, 1 and 2.
    const int built = TowerKind::of(*hero_, row.branch).level;
    for (int i = 0; i < levels; ++i) {
        TowerKind tower = TowerKind::of(*hero_, row.branch);
        tower.level = i + 1;
        CSlotAdvanceTower& cell = *row.cells[i];
        const bool can_be_built = i == built;
        // Only the next level is checked for upgrade data; if there is none, its cell is emptied
        // instead of being offered.
        if (can_be_built && !HeroData::getUpgrade(hero_->model()->type, row.branch, tower.level))
            cell.Clean();
        else
            cell.Build(tower,
                       i < built      ? CSlotAdvanceTower::STATE_ENABLE
                       : can_be_built ? CSlotAdvanceTower::STATE_CANDO
                                      : CSlotAdvanceTower::STATE_DISABLE,
                       i == built - 1);
        if (i < levels - 1) row.arrows[i]->stopAt(i < built ? 1 : 2);
    }
    // The range check keeps the index valid: with no level built, it would be -1.
    if (row.branch == built_branch && built >= 1 && built <= levels) row.cells[built - 1]->playUpgrade();
}

void AdvanceTowerPopup::showDetail(CSlotAdvanceTower& cell)
{
    // During the tutorial, only level 2 of branch A responds to a tap.
    if (!GameData::tutorialIsOver() && (cell.tower().branch != TowerKind::A || cell.tower().level != 2)) return;
    SoundControl::play("btn_click1");
    // Goes through both rows, so selecting a cell in one branch also deselects a cell in the
    // other.
    for (const Row* row : {&a_, &b_})
        for (CSlotAdvanceTower* other : row->cells) other->select(other == &cell);
    instDxDetailTower.Build(*hero_, cell.tower(), cell.state());
    instDxDetailTower.Show();
}

void AdvanceTowerPopup::hideDetail()
{
    instDxDetailTower.Hide();
}
