#include "game/logic/PlayerLogic.h"

#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/logic/Action.h"
#include "game/logic/QuestLogic.h"

void PlayerLogic::reqPlayerInfo()
{
    Action("player/PlayerInfo").quietly().unchecked().send([](const Answer& answer) { GameData::updatePlayer(answer); });
}

void PlayerLogic::reqDailyUpdate()
{
    QuestLogic::loadQuestList(false);
    reqPlayerInfo();
}

void PlayerLogic::reqTimerReset()
{
    Action("player/TimerReset").quietly().unchecked().send([](const Answer& answer) {
        HeroData::updateList(answer);
        GameData::updatePlayerTax(answer);
        GameData::updatePlayerEquip(answer);
        GameData::updatePlayerHero(answer);
        GameData::updatePlayer(answer);
    });
}
