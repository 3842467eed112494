#include "game/logic/HeroLogic.h"

#include "game/data/GameData.h"
#include "game/logic/Action.h"

void HeroLogic::requestHeroData()
{
    Action("hero/HeroData").send([](const Answer& answer) { GameData::update(answer); });
}
