/*
 * Holds the state of the logged-in player and a few tables of the server, and stores the elements
 * of an answer in them. Each update method picks its own element from the whole answer. Records
 * behind pointers follow one of two policies: `patch()` keeps the old record if the element is
 * missing, while `replace()` drops it. The getters at the end work on this state and allow for a
 * player who hasn't been loaded yet.
 */
#include "game/data/GameData.h"

#include "game/Ui.h"
#include "game/data/Conquest.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/Value.h"
#include "game/data/bean/Alarm.h"
#include "game/data/bean/Equip.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Player.h"
#include "game/data/bean/Pvp.h"
#include "game/data/bean/Server.h"
#include "game/data/model/EventModels.h"
#include "game/data/model/PlayerModels.h"
#include "game/main/ClientProperty.h"
#include "lib/L.h"
#include "lib/NumUtil.h"

ClientProperty GameData::prop;
std::shared_ptr<Server> GameData::myServer;
int GameData::max_vip_level = usual_vip_levels;
std::shared_ptr<Player> GameData::player;
std::shared_ptr<PlayerEquip> GameData::player_equip;
std::shared_ptr<PlayerTax> GameData::player_tax;
std::shared_ptr<PlayerGacha> GameData::player_gacha;
std::shared_ptr<PlayerGcq> GameData::player_gcq;
std::shared_ptr<Alarm> GameData::alarm;
PlayerHero GameData::player_hero;
PlayerPvp GameData::player_pvp;
DoubleEventModel GameData::double_event;
std::shared_ptr<RaidEventModel> GameData::raid_event;
std::shared_ptr<HeroEventModel> GameData::hero_event;
std::vector<std::shared_ptr<Coupon>> GameData::coupon_list;
GuildWarMain GameData::guildwar;
Gcq3Main GameData::gcq3Main;
int GameData::is_vell = 0;

// Lists the data that belongs to one player. A new member of this kind has to be added here, or it
// would keep its value when the others are reset for another player.
const PlayerScoped of_player(GameData::player, GameData::player_hero, GameData::player_equip, GameData::player_pvp,
                             GameData::player_tax, GameData::player_gacha, GameData::player_gcq, GameData::alarm,
                             GameData::double_event, GameData::raid_event, GameData::hero_event, GameData::coupon_list,
                             GameData::guildwar, GameData::gcq3Main, GameData::is_vell);

namespace {

std::map<int, std::shared_ptr<VipModel>> vip_map;
std::map<int, std::shared_ptr<NpcDialogModel>> npc_dialog_map;
std::vector<std::shared_ptr<TipModel>> tip_list;
// These tables depend on the server and not on the player, so they have a scope of their own.
const ServerScoped of_server(GameData::max_vip_level, vip_map, npc_dialog_map, tip_list);

/// Updates a record, and creates it first if necessary. Returns false if the answer lacks the element.
template <class Record>
bool patch(std::shared_ptr<Record>& record, const Element& element)
{
    if (!element) return false;
    // An existing record is changed in place, so code that holds the pointer sees the new values.
    if (!record) record = std::make_shared<Record>();
    record->setData(element);
    return true;
}

/// Replaces a record. Removes it if the answer lacks the element.
template <class Record>
void replace(std::shared_ptr<Record>& record, const Element& element)
{
    // Dropping the pointer first makes `patch()` create a new record, so no field of the old one
    // carries over. Code that still holds the old pointer keeps the old values.
    record.reset();
    patch(record, element);
}

} // namespace

bool GameData::tutorialIsOver()
{
    // Also false as long as there is no player.
    return player && player->tutorial > 0;
}

void GameData::updatePlayerHero(const Element& answer)
{
    player_hero.setData(answer.child("player_hero"));
}

void GameData::updatePlayerEquip(const Element& answer)
{
    patch(player_equip, answer.child("player_equip"));
}

void GameData::updatePlayerPvp(const Element& answer)
{
    player_pvp.setData(answer.child("player_pvp"));
}

void GameData::updatePlayerTax(const Element& answer)
{
    patch(player_tax, answer.child("player_tax"));
}

void GameData::updatePlayerGacha(const Element& answer)
{
    replace(player_gacha, answer.child("player_gacha"));
}

void GameData::updatePlayerGcq(const Element& answer)
{
    replace(player_gcq, answer.child("player_gcq"));
}

void GameData::updateAlarm(const Element& answer)
{
    replace(alarm, answer.child("alarm"));
}

void GameData::updateDoubleEvent(const Element& answer)
{
    // An answer without the element leaves the event unchanged, unlike the banner events below.
    if (const Element event = answer.child("double_event_model")) double_event.setData(event);
}

void GameData::updateBannerEvent(const Element& answer)
{
    // Both events are dropped first, so one that the answer no longer contains disappears. Events
    // of other types are ignored.
    raid_event.reset();
    hero_event.reset();
    for (const Element& event : answer.child("banner_event_model").children("event")) {
        const std::string type = event.text("type");
        if (type == "raid") patch(raid_event, event);
        if (type == "hero") patch(hero_event, event);
    }
}

void GameData::updateCouponList(const Element& answer)
{
    coupon_list = makeList<Coupon>(answer.child("coupon_list").children("coupon"));
}

void GameData::updateGuildWarMain(const Element& answer)
{
    // Passes the whole answer, because `Conquest::setData()` looks for its element itself.
    guildwar.setData(answer);
}
void GameData::updateGcq3Main(const Element& answer)
{
    gcq3Main.setData(answer);
}

void GameData::initVip(const Element& answer)
{
    // The key is the VIP level, which lets `getVip()` look up the player's row directly.
    vip_map = makeMap(answer.child("vip_model_list").children("vip_model"), &VipModel::level);
}

void GameData::initNpcModel(const Element& answer)
{
    npc_dialog_map = makeMap(answer.child("npc_dialog_model_list").children("npc_dialog"), &NpcDialogModel::id);
}

void GameData::initTipModel(const Element& answer)
{
    tip_list = makeList<TipModel>(answer.child("tip_model_list").children("tip_model"));
}

std::shared_ptr<const VipModel> GameData::getVip(int level)
{
    return findRecord(vip_map, level);
}

std::shared_ptr<const VipModel> GameData::getVip()
{
    return player ? getVip(player->vip) : nullptr;
}

std::vector<std::shared_ptr<const NpcDialogModel>> GameData::getNpcDialogList()
{
    std::vector<std::shared_ptr<const NpcDialogModel>> list;
    // The map iterates by key, so the dialogs come out sorted by id.
    for (const auto& [id, dialog] : npc_dialog_map) list.push_back(dialog);
    return list;
}

std::shared_ptr<const TipModel> GameData::getTip()
{
    // An empty list is handled first because it has no valid index. With 5 tips, the range is 0 to
    // 4.
    return tip_list.empty() ? nullptr : tip_list[NumUtil::randomInt(0, int(tip_list.size()) - 1)];
}

bool GameData::IsBeRewardBattleArena()
{
    // The reward is ready once the remaining time has run down to 0.
    return player && player->league_reward_remain <= 0;
}

int GameData::getAttackUseAp()
{
    return Value::getInt("ValueAttakAP"); // the servers spell it like this
}

int GameData::levelFor(const std::string& feature)
{
    static const std::map<std::string, int> levels = {{"fast", 15}, {"battle", 10}, {"arena", 10}, {"dungeon", 12},
                                                      {"boss", 15}, {"event", 15},  {"gcq3", 15}};
    const auto required = levels.find(feature);
    // 0 means that the feature has no required level, which is also the result for a misspelled
    // name.
    return required == levels.end() ? 0 : required->second;
}

bool GameData::levelChk(const std::string& feature)
{
    const int required = levelFor(feature);
    // A feature without a required level is open even if there is no player. The arena needs level
    // 10, so level 9 fails and level 10 passes.
    if (required == 0 || (player && player->level >= required)) return true;
    // A failed check also shows a message to the player. Code that just needs the number can call
    // `levelFor()`, which shows nothing.
    ui().tell(L::g("UI_GAME_DATA_TEXT_MSG_LEVEL_CHECK", required));
    return false;
}
