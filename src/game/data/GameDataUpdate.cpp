// Stores the server's answers: passes each element to the class that holds its data, for example `HeroData`.

#include <algorithm>
#include <stdexcept>

#include "game/data/AttackData.h"
#include "game/data/ClanData.h"
#include "game/data/Conquest.h"
#include "game/data/DungeonData.h"
#include "game/data/EquipData.h"
#include "game/data/FriendData.h"
#include "game/data/Gains.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/HeroData.h"
#include "game/data/ItemData.h"
#include "game/data/MailData.h"
#include "game/data/PlayerData.h"
#include "game/data/PvpData.h"
#include "game/data/QuestData.h"
#include "game/data/RaidData.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Pvp.h"
#include "lib/Log.h"

namespace {

using Read = void (*)(const Element& answer);

/// An XML element of the server's answers, such as "hero_list", and the functions that store its records.
struct Store {
    const char* element;
    Read patch; ///< stores the answer's records and keeps the client's other records; null if there is only `replace`
    Read replace = nullptr; ///< called if `UpdateOptions::replaces` names the element, even if the answer lacks it
    Read remove = nullptr;  ///< called if `UpdateOptions::removes` names the element
};

const Store stores[] = {
    {"hero", [](const Element& answer) { HeroData::updateOne(answer.child("hero")); }, nullptr,
     [](const Element& answer) { HeroData::deleteOne(answer.child("hero")); }},
    {"hero_list", HeroData::updateList, HeroData::renewList, HeroData::deleteList},
    {"hero_enhance_list", HeroData::updateEnhanceList},
    {"equip", [](const Element& answer) { EquipData::updateOne(answer.child("equip")); }},
    {"equip_list", EquipData::updateList, EquipData::renewList, EquipData::deleteList},
    {"deleted_equip_list",
     [](const Element& answer) {
         for (const Element& piece : answer.child("deleted_equip_list").children("equip")) EquipData::deleteOne(piece);
     }},
    {"item", // the answer to a battle has one `item` element for each kind of item used or won
     [](const Element& answer) {
         for (const Element& stack : answer.children("item")) ItemData::updateOne(stack);
     }},
    {"item_list", ItemData::updateList, ItemData::renewList},
    {"rune_list", PvpData::updateRuneList, PvpData::renewRuneList},
    {"section", [](const Element& answer) { AttackData::updateSection(answer.child("section")); }},
    {"section_list", AttackData::updateSectionList},
    {"event_defense_list", AttackData::updateEventDedenseList, AttackData::updateEventDedenseList},
    {"event_player_list", AttackData::updateEventPlayerList},
    {"event_player", [](const Element& answer) { AttackData::updateOne(answer.child("event_player")); }},
    {"dungeon", DungeonData::updateDungeonOne},
    {"dungeon_list", DungeonData::updateDungeonList},
    {"dungeon_status", DungeonData::updateDungeonStatus},
    {"top3_rank_list", DungeonData::updateBest},
    {"battle_player_list", PvpData::updateBattleList, PvpData::updateBattleList},
    {"battle_log_list", PvpData::updateBattleLogList},
    {"mail", [](const Element& answer) { MailData::updateOne(answer.child("mail")); }},
    {"mail_list", MailData::updateList, MailData::updateList},
    // Stored only if `UpdateOptions::replaces` contains "raid", because some answers use this name for other data.
    {"raid", nullptr, RaidData::updateRaid},
    {"raid_player", RaidData::updateRaidPlayer},
    {"guild", GuildData::updatGuildOnly},
    {"member_list", GuildData::updateMembers},
    {"guild_rank", [](const Element& answer) { GuildData::guild_rank = answer.integer("guild_rank"); }},
    {"player_guild", [](const Element& answer) { GuildData::updateGuildPlayer(answer.child("player_guild")); }},
    {"clan_guild", ClanData::updateClanInfo},
    {"clan_player", ClanData::updateClanInfo},
    {"player_rank", [](const Element& answer) { GameData::player->updatePlayerRank(answer); }},
    {"player_tax", GameData::updatePlayerTax},
    {"player_equip", GameData::updatePlayerEquip},
    {"player_hero", GameData::updatePlayerHero},
    {"player_pvp", GameData::updatePlayerPvp},
    {"player_gacha", GameData::updatePlayerGacha, GameData::updatePlayerGacha},
    {"player_gcq", GameData::updatePlayerGcq, GameData::updatePlayerGcq},
    {"premium_list", [](const Element& answer) { GameData::player->updatePremium(answer); }},
    {"player_cash_event", PlayerData::updatePlayerCashEvent},
    {"player_mirrin", FriendData::updatePlayerMirrin},
    {"mirrin_friend", [](const Element& answer) { FriendData::updateOne(answer.child("mirrin_friend")); }},
    {"mirrin_friend_list", FriendData::updateList, FriendData::renewList},
    {"banner_event_model", GameData::updateBannerEvent, GameData::updateBannerEvent},
    {"double_event_model", GameData::updateDoubleEvent},
    {"pub_event_list", HeroData::updatePubEventList, HeroData::updatePubEventList},
    {"coupon_list", GameData::updateCouponList, GameData::updateCouponList},
    {"gcq_main_list", nullptr, [](const Element& answer) { GameData::guildwar.updateGcqMainModelList(answer); }},
    {"gcq3_main_list", nullptr, [](const Element& answer) { GameData::gcq3Main.updateGcqMainModelList(answer); }},
    {"alarm", GameData::updateAlarm},
};

/// Throws if `UpdateOptions::replaces` or `removes` contains an unknown name. Without this check, a misspelt name would
/// be ignored, and the client would keep records that it should remove.
void checkNames(const UpdateOptions::Names& names, Read Store::*way)
{
    for (const std::string_view name : names)
        if (std::none_of(std::begin(stores), std::end(stores),
                         [&](const Store& store) { return store.element == name && store.*way; }))
            throw std::logic_error("no store reads \"" + std::string(name) + "\" in this way");
}

bool contains(const UpdateOptions::Names& names, std::string_view name)
{
    return std::find(names.begin(), names.end(), name) != names.end();
}

/// Returns the function that stores the element, or null if there is nothing to store.
Read readerOf(const Store& store, const Element& answer, const UpdateOptions& options)
{
    if (contains(options.replaces, store.element)) return store.replace;
    if (!answer.child(store.element)) return nullptr;
    return contains(options.removes, store.element) ? store.remove : store.patch;
}

void readInto(int& field, const Element& answer, const char* name)
{
    if (answer.child(name)) field = answer.integer(name);
}

} // namespace

std::shared_ptr<CReward> Gains::all() const
{
    const auto both = std::make_shared<CReward>(*reward);
    both->reward_list.insert(both->reward_list.end(), amounts.begin(), amounts.end());
    return both;
}

/// Stores an answer in the client's data. The player's record comes last: `updatePlayer()` also checks the quests,
/// which depend on the other records.
Gains GameData::update(const Element& answer, const UpdateOptions& options)
{
    checkNames(options.replaces, &Store::replace);
    checkNames(options.removes, &Store::remove);
    const auto concerns = [&](const char* element) { return options.only.empty() || contains(options.only, element); };

    for (const Store& store : stores)
        if (const Read read = concerns(store.element) ? readerOf(store, answer, options) : nullptr) read(answer);

    Gains gains;
    if (const Element rewarded = answer.child("rewarded"); rewarded && concerns("rewarded")) {
        gains.reward->procDataFromRewarded(rewarded);
        gains.amounts = RewardResource::of(rewarded);
        if (inWords(*gains.all()).empty() && !rewarded.text().empty())
            Log::w("[reward]", "the client knows nothing in it", rewarded.text());
    }
    if (answer.child("player")) {
        updatePlayer(answer, options.checks_quests);
        if (player->level != player->org_level) gains.level = player->level;
    }
    return gains;
}

void GameData::updateForStart(const Element& answer)
{
    player = makeRecord<Player>(answer.child("player"));
    HeroData::initList(answer);
    ItemData::initList(answer);
    EquipData::initList(answer);
    AttackData::initSection(answer);
    PvpData::initRuneList(answer);
    player_pvp.setData(answer.child("player_pvp"));
    readInto(player->rank, answer, "rank");
    readInto(player->hero_rank, answer, "hero_rank");
    readInto(is_vell, answer, "is_vell");
    GuildData::updaterGuild(answer);
    player->updatePremium(answer);
    FriendData::updatePlayerMirrin(answer);
    updatePlayerGacha(answer);
    updatePlayerHero(answer);
    if (!AttackData::getSectionModel(player->last_section))
        Log::w("[store]", "last_section isn't in the tables:", player->last_section);
}

void GameData::updatePlayer(const Element& answer, bool checkQuests)
{
    const Element news = answer.child("player");
    if (!news) return;
    if (!player) player = std::make_shared<Player>();
    player->setData(news);
    if (checkQuests) QuestData::questReachCheckFull();
}
