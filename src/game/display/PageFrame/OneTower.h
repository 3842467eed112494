#pragma once

#include <functional>

#include "game/data/model/SectionModel.h"
#include "game/display/PageFrame/TowerKind.h"
#include "platform/Button.h"
#include "platform/Classes.h"

/// A place on the town's map: a marker while it is free, otherwise a tower.
class OneTower : public Clip {
public:
    explicit OneTower(const ArtNode& art);

    int idx = 0;       ///< the number of the place, from 1; 0 if the map doesn't have this place
    int setHeroId = 0; ///< the hero placed here as a tower; 0 if the place is free
    SectionModel::TowerPlace base;

    std::function<void(OneTower&)> emptyCall, towerCall; ///< called when the marker or the tower is tapped

    void Clear(); ///< hides the place; called if the current map doesn't have it
    void setBase(int number, const SectionModel::TowerPlace& place);
    void setHero(int hero_id, int branch);
    void Remove() { setHero(0, 0); }
    void mark(bool chosen) { instIcon.stopAt(chosen ? 2 : 1); } ///< marks the place for which the player chooses a hero

    const TowerKind& kind() const { return kind_; }

private:
    void Build();

    Clip& tEmpty = part("tEmpty");
    Clip& instIcon = part("tEmpty.instIcon");
    Clip& instPos = part("instPos");
    TowerKind kind_, drawn_;
};
