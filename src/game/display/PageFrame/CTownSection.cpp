#include "game/display/PageFrame/CTownSection.h"

#include "game/display/CDrovutil.h"

const Announce<CTownSection> announced;

CTownSection::CTownSection(const ArtNode& art) : TowerLayer(art)
{
    branch_of_empty_place = TowerKind::A;
}

void CTownSection::onTower(const OneTower& place)
{
    constexpr int changes_tower = 3;

    TowerLayer::onTower(place);
    CDrovutil::GetInst().tower_set_state = changes_tower;
}
