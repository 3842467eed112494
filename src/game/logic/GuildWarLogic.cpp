#include "game/logic/GuildWarLogic.h"

#include "game/common/net/Comm.h"
#include "game/cq/control/CQMessageControl.h"
#include "game/data/GameData.h"
#include "game/data/GcqData.h"
#include "game/logic/Action.h"

int GuildWarLogic::cq_type = 1;

namespace {

template <class War>
void requestWar(War& war)
{
    const auto loaded = [&war](const Answer& answer) {
        if (CQMessageControl::isSuccess(answer)) war.updateCQInfo(answer);
    };
    CQComm::requestCQ("cq/Info", loaded, {{"type", std::to_string(GuildWarLogic::cq_type)}});
}

} // namespace

void GuildWarLogic::getGcqMainInfo()
{
    Action("cq/GcqInfo").send([](const Answer& answer) {
        GameData::update(answer, {.replaces = {"gcq_main_list"}, .checks_quests = false});
    });
}

void GuildWarLogic::getGcq3MainInfo()
{
    Action("gcq3/Gcq3Info").quietly().send([](const Answer& answer) {
        GameData::update(answer, {.replaces = {"gcq3_main_list"}, .checks_quests = false});
    });
}

void GuildWarLogic::reqCQinfoData()
{
    requestWar(GameData::guildwar);
}
void GuildWarLogic::reqCQ3infoData()
{
    requestWar(GameData::gcq3Main);
}
