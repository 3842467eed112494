/*
 * Fills a panel with one upgrade step of a hero's tower and reports the player's choice. `Create`
 * stores the callbacks and must run before a button is tapped. `Build` can then run again for each
 * level; it records the branch that the decide button later passes on.
 */
#include "game/display/CDxDetailTower.h"

#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/display/CDrovutil.h"
#include "game/display/onTap.h"
#include "lib/L.h"

const Announce<CDxDetailTower> announced;

void CDxDetailTower::Create(std::function<void(int branch)> build, std::function<void()> closed)
{
    build_ = std::move(build);
    closed_ = std::move(closed);
    onTap(btn_close, "btn_click2", [this] { closed_(); });
    // The branch is read at the tap, not captured here, so it belongs to the last level that
    // `Build` showed.
    onTap(btn_decide, "btn_click1", [this] {
        build_(branch_);
        closed_();
    });
}

void CDxDetailTower::Build(const Hero& hero, const TowerKind& tower, CSlotAdvanceTower::State state)
{
    const auto model = hero.model();
    const auto step = model ? HeroData::getUpgrade(model->type, tower.branch, tower.level) : nullptr;
    // Without a model or a step nothing has been changed yet, so the panel keeps its earlier
    // contents and branch.
    if (!step) return;
    branch_ = tower.branch;

    text_level_hero.setText(L::g("UI_TEXT_LEVEL", hero.level));
    text_name_hero.setText(model->name);
    text_name_hero.setColor(CDrovutil::GetColorOnGrade(model->grade));
    instIconJobHero.stopAt(tower.job);
    // The previous tower's drawing would otherwise stay beneath the new one.
    instPos.removeAll();
    if (const auto drawing = tower.draw()) instPos.add(drawing);

    text_name_tower.setText(step->getTowerStr());
    text_grade.setText(step->name);
    text_grade.setColor(CDrovutil::GetColorOnGrade(step->class_level));
    text_ability.setText(step->display_talent);
    instStats.Build(*step);
    text_desc.setMarkup(L::g("UI_ADVANCE_POPUP_TEXT_NOTICE_MSG_REQ_COND", step->req_level, step->req_medal));

    btn_decide.visible = state == CSlotAdvanceTower::STATE_CANDO;
    // The button and the state text exclude each other, so the "already" text that is also set for
    // a level that can be built stays hidden.
    text_state.visible = !btn_decide.visible;
    text_state.setText(L::g(state == CSlotAdvanceTower::STATE_DISABLE
                                ? "UI_ADVANCE_POPUP_TEXT_STATUS_MSG_WARNING_PREV_LEVEL"
                                : "UI_ADVANCE_POPUP_TEXT_STATUS_MSG_WARNING_ALREADY"));
}
