/*
 * Links each kind of data that can become outdated with the request that loads it again. Code that
 * needs fresh data names only the kind and needn't know the logic classes.
 */
#include "game/data/Fresh.h"

#include <map>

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

void askFor(Fresh what)
{
    // Built once, on the first call. The values are plain function pointers, so a function with
    // parameters doesn't fit here, even if they all have defaults.
    static const std::map<Fresh, void (*)()> requests = {
        {Fresh::Player, PlayerLogic::reqPlayerInfo},
        {Fresh::Day, PlayerLogic::reqDailyUpdate},
        {Fresh::Prices, ItemLogic::renewPrices},
        {Fresh::Trainers, HeroLogic::requestHeroData},
        {Fresh::Forge, EquipLogic::requestEquipData},
        {Fresh::Alarm, TownLogic::alarm},
        {Fresh::Events, EventLogic::refreshEvents},
        {Fresh::Draws, ItemLogic::reqGachaPageOnly},
        {Fresh::Friends, FriendLogic::reqMirrinList},
        {Fresh::GuildPlayer, GuildLogic::reqGuildInfo},
        {Fresh::GuildMembers, GuildLogic::refreshCurrGuild},
        {Fresh::Raid, RaidLogic::loadRaidInfoToBossRaidPage},
        {Fresh::RaidPlayer, RaidLogic::raidPlayerInfo},
        {Fresh::GuildConquest, GuildWarLogic::getGcqMainInfo},
        {Fresh::GuildConquestWar, GuildWarLogic::reqCQinfoData},
        {Fresh::Conquest, GuildWarLogic::getGcq3MainInfo},
        {Fresh::ConquestWar, GuildWarLogic::reqCQ3infoData},
    };
    // `at()` throws for a kind without an entry, so a new kind needs a row above before it is
    // asked for.
    requests.at(what)();
}
