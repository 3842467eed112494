#include "game/logic/GuildLogic.h"

#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/logic/Action.h"

void GuildLogic::requestCurrGuild()
{
    Action("guild/GuildMain").send([](const Answer& answer) {
        GuildData::updaterGuild(answer);
        if (answer.child("guild_rank")) GuildData::guild_rank = answer.integer("guild_rank");
    });
}

void GuildLogic::reqGuildInfo()
{
    Action("guild/GuildInfo").send([](const Answer& answer) { GameData::update(answer); });
}
