#include "game/logic/ItemLogic.h"

#include "game/data/GameData.h"
#include "game/logic/Action.h"

void ItemLogic::reqGachaPageOnly()
{
    Action("item/GachaInfo").quietly().silently().send([](const Answer& answer) {
        GameData::updateBannerEvent(answer);
        GameData::updatePlayerGacha(answer);
        GameData::updateDoubleEvent(answer);
        GameData::updatePlayer(answer);
    });
}
