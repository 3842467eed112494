#pragma once

#include <functional>

#include "game/data/model/SectionModel.h"
#include "game/display/PageFrame/TowerKind.h"
#include "platform/Button.h"
#include "platform/Classes.h"

/// A tower place on the town's map. Shows the tower, or a marker while no hero is placed here.
class OneTower : public Clip {
public:
    explicit OneTower(const ArtNode& art);

    int idx = 0;       ///< number of the tower place, from 1; 0 if the map doesn't have this place
    int setHeroId = 0; ///< the hero placed here as a tower, or 0
    SectionModel::TowerPlace base;

    std::function<void(OneTower&)> emptyCall; ///< called when the player taps this place while it has no tower
    std::function<void(OneTower&)> towerCall; ///< called when the player taps the tower

    void Clear(); ///< hides the tower place; called if the current map doesn't have it
    void setBase(int number, const SectionModel::TowerPlace& place);
    void setHero(int hero_id, int branch);
    void Remove() { setHero(0, 0); }
    /// Highlights the place for which the player chooses a hero.
    void mark(bool chosen) { instIcon.stopAt(chosen ? 2 : 1); }

    const TowerKind& kind() const { return kind_; }

private:
    void Build();

    Clip& tEmpty = part("tEmpty");
    Clip& instIcon = part("tEmpty.instIcon");
    Clip& instPos = part("instPos");
    TowerKind kind_, drawn_;
};
