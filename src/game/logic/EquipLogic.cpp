#include "game/logic/EquipLogic.h"

#include "game/data/EquipData.h"
#include "game/data/GameData.h"
#include "game/logic/Action.h"

void EquipLogic::requestEquipData()
{
    Action("equip/EquipData").send([](const Answer& answer) { GameData::update(answer); });
}

void EquipLogic::sell(int equip_id)
{
    Action("equip/doSell").with("equip_id", equip_id).send([](const Answer& answer) {
        EquipData::deleteList(answer);
        GameData::updatePlayer(answer);
    });
}
