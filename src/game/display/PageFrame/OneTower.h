#pragma once

#include <functional>

#include "game/data/model/SectionModel.h"
#include "game/display/PageFrame/TowerKind.h"
#include "platform/Button.h"
#include "platform/Classes.h"

/// A place on the town's map: its marker while it is free, else the tower that stands there.
class OneTower : public Clip {
public:
    explicit OneTower(const ArtNode& art);

    int idx = 0;       ///< the number of the place, from 1; 0 when the map has none for it
    int setHeroId = 0; ///< 0: free
    SectionModel::TowerPlace base;

    std::function<void(OneTower&place)> emptyCall, towerCall; ///< a tap on the marker, on the tower

    void Clear(); ///< no place
    void setBase(int number, const SectionModel::TowerPlace& place);
    void setHero(int hero_id, int line);
    void Remove() { setHero(0, 0); }
    void mark(bool chosen) { instIcon.stopAt(chosen ? 2 : 1); } ///< while a hero is picked for it

    const TowerKind& kind() const { return kind_; }

private:
    void Build();

    Clip& tEmpty = part("tEmpty");
    Clip& instIcon = part("tEmpty.instIcon");
    Clip& instPos = part("instPos");
    TowerKind kind_, drawn_;
};
