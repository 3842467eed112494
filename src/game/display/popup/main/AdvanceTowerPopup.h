#pragma once

#include <memory>

#include "game/display/CDxDetailTower.h"
#include "game/display/CSlotAdvanceTower.h"
#include "game/display/popup/Popup.h"

/// The towers that a hero can build: two upgrade branches with four levels each. Shows which levels are
/// built, and which level is next.
class AdvanceTowerPopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(std::shared_ptr<Hero> hero, int built_branch); ///< `built_branch`: the branch just upgraded, or 0
    void onChanged() override;

private:
    /// One of the two upgrade branches.
    struct Row {
        int branch;
        std::vector<CSlotAdvanceTower*> cells;
        std::vector<Clip*> arrows;
    };

    Row rowOf(int branch) const;
    void build(int built_branch); ///< `built_branch`: the branch that has just been upgraded, or 0
    void build(const Row& row, int built_branch);
    void showDetail(CSlotAdvanceTower& cell);
    void hideDetail();

    Button& btn_help = part("btn_help");
    Clip& instIconJob = part("instIconJob");
    TextField& text_level = part("text_level");
    TextField& text_name = part("text_name");
    TextField& text_atype = part("text_atype");
    TextField& text_btype = part("text_btype");
    TextField& text_money_medal = part("text_money_medal");
    DisplayObject& instCollisionMedal = part("instCollisionMedal");
    Clip& instTooltipMedal = part("instTooltipMedal");
    TextField& medals = part("instTooltipMedal.instTxt");
    CDxDetailTower& instDxDetailTower = part("instDxDetailTower");
    const Row a_ = rowOf(TowerKind::A), b_ = rowOf(TowerKind::B);

    std::shared_ptr<Hero> hero_;
    std::pair<int, int> built_; ///< the levels that are shown, by branch
};
