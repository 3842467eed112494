/*
 * Requests the ground and the squad's figures ahead of a battle, without waiting for them. Squad
 * ids without an owned hero or a model are skipped.
 */
#include "game/display/PageBattle/expectBattle.h"

#include "game/common/data/ImageResource.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Pvp.h"
#include "game/data/model/HeroModel.h"

void expectBattle(const std::string& ground)
{
    ImageResource::request("images", "ground/" + ground);
    for (const int id : GameData::player_pvp.squad())
        if (const auto hero = HeroData::getHero(id); hero && hero->model())
            ImageResource::request("images", hero->model()->figure(), {}, "", "png");
}
