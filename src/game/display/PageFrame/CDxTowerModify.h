/*
 * Declares the button panel for one tower at a time: Create ties it to a layer, and setTowerData
 * chooses the tower.
 */
#pragma once

#include <memory>

#include "platform/Button.h"
#include "platform/Classes.h"
#include "platform/Leaves.h"

struct Hero;
class TowerLayer;

/// The buttons of the selected tower: change, remove and upgrade.
class CDxTowerModify : public Clip {
public:
    using Clip::Clip;

    void Create(TowerLayer& layer);
    void setTowerData(int place, const std::shared_ptr<Hero>& hero);
    void Show() { visible = true; }
    void Hide() { visible = false; }

private:
    void askToRemove();

    Bitmap& bg = part("bg");
    Clip& frame = part("frame");
    Button& btn_change = part("btn_change");
    Button& btn_reserve_remove = part("btn_reserve_remove");
    Button& btn_upgrade = part("btn_upgrade");

    // Null until Create. The layer isn't owned, so it has to live as long as the buttons can be
    // clicked.
    TowerLayer* layer_ = nullptr;
    int idx_ = 0;
    std::shared_ptr<Hero> hero_;
};
