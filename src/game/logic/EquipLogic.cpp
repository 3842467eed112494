#include "game/logic/EquipLogic.h"

#include "game/data/GameData.h"
#include "game/logic/Action.h"

void EquipLogic::requestEquipData()
{
    Action("equip/EquipData").send([](const Answer& answer) { GameData::update(answer); });
}
