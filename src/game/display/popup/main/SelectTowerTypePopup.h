/*
 * Declares the choice between two towers. The parts of each tower are grouped in a `Branch`, so
 * one `build()` serves both sides.
 */
#pragma once

#include <memory>

#include "game/display/PageFrame/TowerKind.h"
#include "game/display/Simple/TowerStats.h"
#include "game/display/Slot/CSlotHero.h"
#include "game/display/popup/Popup.h"

/// Lets the player choose which of a hero's two towers to place in the town.
class SelectTowerTypePopup : public Popup {
public:
    using Popup::Popup;

    void onCreated() override;
    void onActivated(int place, std::shared_ptr<Hero> hero);
    void onDeactivated() override;

private:
    // Holds references to parts of the popup and owns none of them, so it has to live no longer
    // than the popup.
    struct Branch {
        Clip& instPos;
        TextField &tower_name, &job_grade, &desc;
        TowerStats& stats;

        // Can be const although it changes the display, because constness doesn't extend to what
        // the references point to.
        void build(const Hero& hero, int branch) const;
    };

    Branch branchOf(const std::string& letter) const;
    void choose(int branch);

    CSlotHero& instHero = part("instHero");
    Button& btn_select_type_A = part("btn_select_type_A");
    Button& btn_select_type_B = part("btn_select_type_B");
    Button& btn_early = part("btn_early"); ///< replaces `btn_select_type_B` during the tutorial
    const Branch a_ = branchOf("A"), b_ = branchOf("B");

    int mSelectIdx = 0;
    std::shared_ptr<Hero> mSelectedHero;
};
