/*
 * Derives the boss's name and picture names from the raid's boss id, and shows the two pictures.
 * Id 7 gives the lair "ground/raid-7"; an id without a model leaves all three strings empty.
 */
#include "game/display/PageBossRaid/Boss.h"

#include "game/common/data/ImageResource.h"
#include "game/data/HeroData.h"
#include "game/data/RaidData.h"
#include "game/data/model/HeroModel.h"

Boss Boss::now()
{
    const int id = RaidData::raid.boss_id;
    const auto model = HeroData::getModel(id);
    return model ? Boss{model->name, model->figure() + "_great", "ground/raid-" + std::to_string(id)} : Boss{};
}

void Boss::show(Bitmap& lair_place, Bitmap& place) const
{
    ImageResource::show(lair_place, "images", lair);
    ImageResource::show(place, "images", figure, "png");
}
