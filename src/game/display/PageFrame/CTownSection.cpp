/*
 * Sets up a TowerLayer whose branch for empty places is TowerKind::A.
 */
#include "game/display/PageFrame/CTownSection.h"

const Announce<CTownSection> announced;

CTownSection::CTownSection(const ArtNode& art) : TowerLayer(art)
{
    branch_of_empty_place = TowerKind::A;
}
