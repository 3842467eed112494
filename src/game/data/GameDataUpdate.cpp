// Answers that hold records of several stores.

#include "game/data/AttackData.h"
#include "game/data/EquipData.h"
#include "game/data/FriendData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/PlayerData.h"
#include "game/data/PvpData.h"
#include "game/data/RaidData.h"

namespace {

struct Store {
    const char* element; ///< of the answer
    void (*update)(const Element& answer);
};

/// The player comes after all of these: what its watchers and the quests look at is complete by then.
const Store stores[] = {
    {"hero", [](const Element& answer) { HeroData::updateOne(answer.child("hero")); }},
    {"hero_list", HeroData::updateList},
    {"hero_enhance_list", HeroData::updateEnhanceList},
    {"equip", [](const Element& answer) { EquipData::updateOne(answer.child("equip")); }},
    {"equip_list", EquipData::updateList},
    {"item", [](const Element& answer) { ItemData::updateOne(answer.child("item")); }},
    {"item_list", [](const Element& answer) { ItemData::updateList(answer); }},
    {"rune_list", [](const Element& answer) { PvpData::updateRuneList(answer); }},
    {"section", [](const Element& answer) { AttackData::updateSection(answer.child("section")); }},
    {"section_list", AttackData::updateSectionList},
    {"event_defense_list", AttackData::updateEventDedenseList},
    {"event_player_list", AttackData::updateEventPlayerList},
    {"event_player", [](const Element& answer) { AttackData::updateOne(answer.child("event_player")); }},
    {"raid_player", RaidData::updateRaidPlayer},
    {"player_guild", [](const Element& answer) { GuildData::updateGuildPlayer(answer.child("player_guild")); }},
    {"player_tax", GameData::updatePlayerTax},
    {"player_equip", GameData::updatePlayerEquip},
    {"player_hero", GameData::updatePlayerHero},
    {"player_pvp", GameData::updatePlayerPvp},
    {"player_gacha", GameData::updatePlayerGacha},
    {"player_cash_event", PlayerData::updatePlayerCashEvent},
    {"player_mirrin", FriendData::updatePlayerMirrin},
    {"mirrin_friend_list", [](const Element& answer) { FriendData::updateList(answer); }},
};

} // namespace

void GameData::update(const Element& answer, bool checkQuests)
{
    for (const Store& store : stores)
        if (answer.child(store.element)) store.update(answer);
    updatePlayer(answer, checkQuests);
}
