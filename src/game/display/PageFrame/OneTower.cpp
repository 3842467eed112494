/*
 * Draws one tower place from two inputs: `setBase` gives it a number and a position, `setHero` a
 * hero and a branch. Only `setHero` redraws, so it has to follow `setBase`. Taps go to `emptyCall`
 * or `towerCall`, which the owner sets.
 */
#include "game/display/PageFrame/OneTower.h"

#include "game/data/AttackData.h"
#include "game/data/HeroData.h"
#include "game/display/TutorialLogic.h"

const Announce<OneTower> announced;

OneTower::OneTower(const ArtNode& art) : Clip(art)
{
    Button& btn = tEmpty.part("btn");
    btn.onClick([this] { emptyCall(*this); });
    Clear();
}

void OneTower::Clear()
{
    idx = 0;
    setHero(0, 0);
}

void OneTower::setBase(int number, const SectionModel::TowerPlace& place)
{
    idx = number;
    name = "place_" + std::to_string(number);
    base = place;
    x = place.x;
    y = place.y;
}

void OneTower::setHero(int hero_id, int branch)
{
    setHeroId = std::max(0, hero_id);
    kind_ = {};
    if (setHeroId > 0) {
        const auto hero = HeroData::getHero(hero_id);
        // An id without hero data still gets a tower, of job 1 and level 1, so the place doesn't
        // look empty.
        kind_ = hero ? TowerKind::of(*hero, branch) : TowerKind{1, branch, 1};
    }
    Build();
}

void OneTower::Build()
{
    tEmpty.visible = idx > 0 && setHeroId == 0;
    tEmpty.alpha = TutorialLogic::chkTutorial("tower", idx) ? 1 : 0.4;
    // The same kind keeps its clip. The marker is updated before this return because it also
    // depends on `idx` and the tutorial.
    if (kind_ == drawn_) return;
    drawn_ = kind_;
    instPos.removeAll();
    const auto tower = kind_.draw();
    if (!tower) return;
    Button& btn = tower->part("btn");
    btn.onClick([this] { towerCall(*this); });
    instPos.add(tower);

    // Move the tower to its position in `tower_init_map`. Guards, and towers with an `image` in this table, aren't
    // moved.
    const auto row = AttackData::tower_init_map.find(kind_.getKey());
    const bool is_guard = kind_.job == 3 && kind_.branch == TowerKind::A;
    if (row == AttackData::tower_init_map.end() || !row->second->image.empty() || is_guard) return;
    tower->x = row->second->idle_x;
    tower->y = row->second->idle_y;
}
