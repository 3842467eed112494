#include "game/logic/HeroLogic.h"

#include "game/data/GameData.h"
#include "game/logic/Action.h"

void HeroLogic::requestHeroData()
{
    Action("hero/HeroData").send([](const Answer& answer) { GameData::update(answer); });
}

void HeroLogic::equip(int hero_id, int equip_id)
{
    Action("hero/doEquip").with("hero_id", hero_id).with("equip_id", equip_id).send([](const Answer& answer) {
        GameData::update(answer);
    });
}

void HeroLogic::unequip(int hero_id, int order)
{
    Action("hero/doUnequip").with("hero_id", hero_id).with("order", order).send([](const Answer& answer) {
        GameData::update(answer);
    });
}
