#include "game/logic/EventLogic.h"

#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/logic/Action.h"

void EventLogic::getEventinfo()
{
    Action("event/EventInfo").send([](const Answer& answer) {
        AttackData::updateEventDedenseList(answer);
        AttackData::updateEventPlayerList(answer);
        GameData::updatePlayer(answer, false);
    });
}
