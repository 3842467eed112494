/*
 * Keeps the data of the arena: runes, league rewards, the medal store, opponents and the battle
 * log. The tables come from the init methods and are looked up by id or by league, while the
 * player's runes and battles change with later answers. Runes and store rows find their type by
 * name in the small constant tables below, which supply texts, base runes and league numbers. The
 * battle log is kept sorted with the newest battle first, and the check for new battles depends on
 * that order.
 */
#include "game/data/PvpData.h"

#include <algorithm>

#include "game/data/CReward.h"
#include "game/data/Changes.h"
#include "game/data/GameData.h"
#include "game/data/HeroData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/RewardTiers.h"
#include "game/data/bean/Hero.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"
#include "lib/L.h"
#include "lib/NumUtil.h"

std::vector<std::shared_ptr<BattlePlayer>> PvpData::ranking_player_list;
std::vector<std::shared_ptr<BattleLog>> PvpData::battle_log_list;
int PvpData::last_battle_log_id = 0;

namespace {

Records<&Rune::rune_id> runes;
std::map<int, std::shared_ptr<RuneModel>> models;
RewardTiers<LeagueRewardModel> rewards;
RewardTiers<MarketPvpModel> market;
std::map<int, std::shared_ptr<MarketPvpModel>> market_by_id;
// Stands below the variables, because registering a copyable variable stores its current value as
// the one to return to.
const PlayerScoped of_player(PvpData::ranking_player_list, PvpData::battle_log_list, PvpData::last_battle_log_id,
                             runes);
const ServerScoped of_server(models, rewards, market, market_by_id);

/// A type of rune: its name in the tables, the text of its effect, and the id of its rune of level 1.
struct RuneType {
    const char* name;
    const char* text;
    int base_id;
};

// The names must equal the types in the rune table. A type without a row here has no effect text
// and no base rune.
constexpr RuneType rune_types[] = {
    {"Atk", "UI_RUNE_MODEL_TEXT_MSG_ATK", 1},
    {"Spd", "UI_RUNE_MODEL_TEXT_MSG_SPD", 11},
    {"SkillRate", "UI_RUNE_MODEL_TEXT_MSG_SKILL_RATE", 21},
    {"Health", "UI_RUNE_MODEL_TEXT_MSG_HEALTH", 31},
    {"HitRate", "UI_RUNE_MODEL_TEXT_MSG_HIT_RATE", 41},
    {"DodgeRate", "UI_RUNE_MODEL_TEXT_MSG_DODGE_RATE", 51},
    {"CriRate", "UI_RUNE_MODEL_TEXT_MSG_CRI_RATE", 61},
    {"HeavenAtk", "UI_RUNE_MODEL_TEXT_MSG_HEAVEN_ATK", 71},
    {"DarkAtk", "UI_RUNE_MODEL_TEXT_MSG_DARK_ATK", 81},
    {"NatureAtk", "UI_RUNE_MODEL_TEXT_MSG_NATURE_ATK", 91},
    {"MortalAtk", "UI_RUNE_MODEL_TEXT_MSG_MORTAL_ATK", 101},
};

const RuneType* typeOf(const RuneModel& model)
{
    const auto* type = std::find_if(std::begin(rune_types), std::end(rune_types),
                                    [&](const RuneType& t) { return model.type == t.name; });
    return type == std::end(rune_types) ? nullptr : type;
}

// A rune whose model is unknown counts as level 0, so it sorts behind the others.
int levelOf(const Rune& rune)
{
    const auto model = rune.model();
    return model ? model->level : 0;
}

/// The medal store's currencies with the numbers that the client uses: the medals of the leagues 1 to 4, and soul
/// stones.
constexpr std::pair<const char*, int> leagues[] = {{"Bronze", 1}, {"Silver", 2}, {"Gold", 3}, {"Plat", 4}, {"Soul", 5}};

// The caller chooses the result for a currency that isn't in the table, because grouping and
// display need different ones.
int leagueOf(const MarketPvpModel& row, int otherwise)
{
    for (const auto& [type, league] : leagues)
        if (row.type == type) return league;
    return otherwise;
}

// Rows with an unknown currency go to group 0, apart from the leagues and soul stones.
int marketGroup(const MarketPvpModel& row)
{
    return leagueOf(row, 0);
}

} // namespace

std::shared_ptr<const RuneModel> Rune::model() const
{
    return PvpData::getRuneModel(rune_id);
}

std::string RuneModel::getEffect() const
{
    const RuneType* rune_type = typeOf(*this);
    // The value is a fraction shown as a percentage: 0.125 is passed on as 12.5, with two
    // decimals.
    return rune_type ? L::g(rune_type->text, NumUtil::fixed(value * 100, 2)) : "";
}

int RuneModel::getBaseRuneCountForNextOne() const
{
    // Three runes are fused into one of the next level. `most_levels` prevents an overflow: 3 to the power of 20
    // doesn't fit into an int.
    constexpr int fused = 3, most_levels = 19;
    // Counts the level 1 runes that go into one rune of this level: 1 for level 1, 3 for level 2
    // and 27 for level 4. From level 20 on, the result stays at 3 to the power of 19, which is
    // 1162261467.
    int count = 1;
    for (int i = 1; i < std::min(level, most_levels + 1); ++i) count *= fused;
    return count;
}

std::shared_ptr<const RuneModel> RuneModel::getBaseModel() const
{
    const RuneType* rune_type = typeOf(*this);
    // Also null if the rune table doesn't contain the base id.
    return rune_type ? PvpData::getRuneModel(rune_type->base_id) : nullptr;
}

int PlayerPvp::getEquipedHeroCount() const
{
    // An id of 0 marks an empty place in the squad.
    const auto heroes = squad();
    return int(std::count_if(heroes.begin(), heroes.end(), [](int hero_id) { return hero_id != 0; }));
}

int PlayerPvp::power() const
{
    int sum = 0;
    for (const int id : squad())
        if (const auto hero = HeroData::getHero(id)) sum += hero->power;
    return sum;
}

// Expects a real hero id, because 0 would match an empty place.
bool PlayerPvp::chkEquip(int hero_id) const
{
    const auto heroes = squad();
    return std::find(heroes.begin(), heroes.end(), hero_id) != heroes.end();
}

void PlayerPvp::dismiss(int hero_id)
{
    // Goes through pointers, because the fields themselves must be changed. The other heroes keep
    // their places.
    for (int* place : {&hero1, &hero2, &hero3, &hero4, &hero5, &hero6, &hero7, &hero8, &hero9})
        if (*place == hero_id) *place = 0;
}

int MarketPvpModel::getLeague() const
{
    // An unknown currency counts as league 4 here, unlike in marketGroup().
    return leagueOf(*this, 4);
}

std::string MarketPvpModel::medal() const
{
    // For example, a row priced in "Gold" gives "medal-3".
    return takesOwnMedals() ? "icon-medal" : "medal-" + std::to_string(getLeague());
}

std::shared_ptr<Item> MarketPvpModel::goods() const
{
    CReward reward;
    reward.MakeDataWithCode(product);
    // Only the first thing in the product code counts. The result is null if there is none or if
    // it isn't an item.
    return reward.reward_list.empty() ? nullptr : std::dynamic_pointer_cast<Item>(reward.reward_list.front());
}

void PvpData::initRune(const Element& answer)
{
    models = makeMap(answer.child("rune_model_list").children("rune_model"), &RuneModel::id);
}

void PvpData::initMarketPvp(const Element& answer)
{
    const auto rows = answer.child("market_pvp_model_list").children("market_pvp_model");
    // The same rows are stored twice: by league for the pages of the store, and by id for a single
    // purchase.
    market.init(rows, marketGroup, &MarketPvpModel::idx);
    market_by_id = makeMap(rows, &MarketPvpModel::id);
}

void PvpData::initModel(const Element& answer)
{
    rewards.init(answer.child("league_reward_model_list").children("league_model_reward"), &LeagueRewardModel::league,
                 &LeagueRewardModel::rank_start);
}

std::shared_ptr<const RuneModel> PvpData::getRuneModel(int id)
{
    return findRecord(models, id);
}
std::vector<std::shared_ptr<const LeagueRewardModel>> PvpData::getRewardList(int league)
{
    return rewards.of(league);
}
std::vector<std::shared_ptr<const MarketPvpModel>> PvpData::getMarketPvpModelList(int league)
{
    return market.of(league);
}
std::shared_ptr<const MarketPvpModel> PvpData::getMarketModel(int id)
{
    return findRecord(market_by_id, id);
}

void PvpData::initRuneList(const Element& answer)
{
    runes.replace(answer.child("rune_list").children("rune"));
}

void PvpData::renewRuneList(const Element& answer)
{
    runes.renew(answer.child("rune_list").children("rune"));
}

std::shared_ptr<Rune> PvpData::updateOne(const Element& element)
{
    return runes.patch(element);
}

void PvpData::updateRuneList(const Element& answer)
{
    for (const Element& rune : answer.child("rune_list").children("rune")) updateOne(rune);
}

std::shared_ptr<Rune> PvpData::getRune(int rune_id)
{
    return runes.find(rune_id);
}

PvpData::Runes PvpData::getRuneList()
{
    Runes list = runes.all();
    std::erase_if(list, [](const auto& rune) { return rune->count == 0; });
    // Highest level first; the stable sort keeps the stored order among runes of the same level.
    std::stable_sort(list.begin(), list.end(), [](const auto& a, const auto& b) { return levelOf(*a) > levelOf(*b); });
    return list;
}

PvpData::Runes PvpData::getRuneList2()
{
    Runes list = getRuneList();
    // Sets one rune aside if the stack is equipped: a count of 1 leaves nothing and drops out,
    // while 3 leaves two. The count in the listed rune isn't reduced, so it still includes the
    // equipped one.
    std::erase_if(list, [](const auto& rune) { return rune->count - (rune->equiped > 0) <= 0; });
    return list;
}

void PvpData::updateBattleList(const Element& answer)
{
    ranking_player_list = makeList<BattlePlayer>(answer.child("battle_player_list").children("battle_player"));
}

// Adds to the log instead of replacing it. If battles 7 and 8 are known and the answer holds 8 and
// 9, only 9 is added and last_battle_log_id becomes 9.
void PvpData::updateBattleLogList(const Element& answer)
{
    for (const auto& log : makeList<BattleLog>(answer.child("battle_log_list").children("battle_log"))) {
        // If two requests are on their way at the same time, both answers contain the same battles.
        const bool is_known = std::any_of(battle_log_list.begin(), battle_log_list.end(),
                                          [&](const auto& known) { return known->id == log->id; });
        // Logs without a positive id can't be told apart by it, so they are always added.
        if (log->id > 0 && is_known) continue;
        last_battle_log_id = std::max(last_battle_log_id, log->id);
        battle_log_list.push_back(log);
    }
    // Needed after each merge, because IsBeNewRecArena() and markRead() take the first entry as
    // the newest battle.
    std::stable_sort(battle_log_list.begin(), battle_log_list.end(),
                     [](const auto& a, const auto& b) { return a->battle_at > b->battle_at; });
}

bool PvpData::IsBeNewRecArena()
{
    const double last_check = GameData::player ? GameData::player->last_check_at : 0;
    // The comparison is strict, so a battle at exactly the time of the last check counts as seen.
    return !battle_log_list.empty() && battle_log_list.front()->battle_at > last_check;
}

void PvpData::markRead()
{
    if (!IsBeNewRecArena()) return;
    // The check above ensures that the log has an entry. Storing the battle's own time, not the
    // current one, keeps a later battle new even if its log arrives late.
    GameData::player->last_check_at = battle_log_list.front()->battle_at;
    Changes::mark();
}
