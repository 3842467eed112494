/*
 * Ties the named parts of a drawing to typed members and holds the two callbacks behind the
 * buttons. The owner supplies the callbacks through `Create`, the contents through `Build`, and
 * decides on visibility with `Show` and `Hide`.
 */
#pragma once

#include <functional>

#include "game/display/CSlotAdvanceTower.h"
#include "game/display/Simple/TowerStats.h"

/// Describes one upgrade level of a hero's tower, with a button that builds this level.
class CDxDetailTower : public Clip {
public:
    using Clip::Clip;

    // `closed` also runs after `build`, not just for the close button. Both must be callable,
    // because an empty `std::function` throws when called.
    void Create(std::function<void(int branch)> build, std::function<void()> closed);
    void Build(const Hero& hero, const TowerKind& tower, CSlotAdvanceTower::State state);
    void Show() { visible = true; }
    void Hide() { visible = false; }

private:
    // These references are bound during construction, so the names must match the parts of the
    // drawing.
    Button& btn_close = part("btn_close");
    Button& btn_decide = part("btn_decide");
    TowerStats& instStats = part("instStats");
    Clip& instIconJobHero = part("instIconJobHero");
    Clip& instPos = part("instPos");
    TextField& text_level_hero = part("text_level_hero");
    TextField& text_name_hero = part("text_name_hero");
    TextField& text_grade = part("text_grade");
    TextField& text_name_tower = part("text_name_tower");
    TextField& text_ability = part("text_ability");
    TextField& text_desc = part("text_desc");
    TextField& text_state = part("text_state");

    std::function<void(int branch)> build_;
    std::function<void()> closed_;
    int branch_ = 0;
};
