/*
 * Turns a `Refresh` value into the server request that reloads that part of the game, so that
 * callers need to know only the value and not the logic classes. A table links each value to a
 * function without parameters, and `refresh()` looks the value up and calls it.
 */
#include "game/data/Refresh.h"

#include <map>

#include "game/data/Conquest.h"
#include "game/data/GameData.h"
#include "game/logic/EquipLogic.h"
#include "game/logic/EventLogic.h"
#include "game/logic/FriendLogic.h"
#include "game/logic/GuildLogic.h"
#include "game/logic/GuildWarLogic.h"
#include "game/logic/HeroLogic.h"
#include "game/logic/ItemLogic.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/RaidLogic.h"
#include "game/logic/TownLogic.h"

void refresh(Refresh what)
{
    // Built once, at the first call. The lambdas capture nothing, so they convert to plain
    // function pointers, and they read their `GameData` argument anew at each call.
    static const std::map<Refresh, void (*)()> requests = {
        {Refresh::Player, PlayerLogic::reqPlayerInfo},
        {Refresh::Day, PlayerLogic::reqDailyUpdate},
        {Refresh::Prices, ItemLogic::renewPrices},
        {Refresh::Trainers, HeroLogic::requestHeroData},
        {Refresh::Forge, EquipLogic::requestEquipData},
        {Refresh::Alarm, TownLogic::alarm},
        {Refresh::Events, EventLogic::refreshEvents},
        {Refresh::Draws, ItemLogic::reqGachaPageOnly},
        {Refresh::Friends, FriendLogic::reqMirrinList},
        {Refresh::GuildPlayer, GuildLogic::reqGuildInfo},
        {Refresh::GuildMembers, GuildLogic::refreshCurrGuild},
        {Refresh::Raid, RaidLogic::reload},
        {Refresh::RaidPlayer, RaidLogic::raidPlayerInfo},
        {Refresh::GuildConquest, [] { GuildWarLogic::getGcqMainInfo(GameData::guildwar); }},
        {Refresh::GuildConquestWar, [] { GuildWarLogic::reqCQinfoData(GameData::guildwar); }},
        {Refresh::PlayerConquest, [] { GuildWarLogic::getGcqMainInfo(GameData::gcq3Main); }},
        {Refresh::PlayerConquestWar, [] { GuildWarLogic::reqCQinfoData(GameData::gcq3Main); }},
    };
    // A value without an entry makes `at()` throw `std::out_of_range`, so a new `Refresh` value
    // needs a line above.
    requests.at(what)();
}
