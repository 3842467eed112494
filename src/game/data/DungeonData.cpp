/*
 * Keeps the dungeon's floors and the player's attempts in two maps that share the key of category
 * and level. The floors belong to the server and the attempts to the player, so they are
 * registered in different scopes. Progress isn't stored here: `getCurDungeonLevel()` derives it
 * from the `GameData::player` record and the floor table, and `reachOf()` builds on that.
 */
#include "game/data/DungeonData.h"

#include <algorithm>
#include <cmath>

#include "game/data/GameData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Records.h"
#include "game/data/bean/Player.h"
#include "lib/Number.h"

std::shared_ptr<BattlePlayer> DungeonData::dungeon_rank1, DungeonData::dungeon_rank2, DungeonData::dungeon_rank3;

namespace {

using Key = std::pair<int, int>; ///< category and level

// The category comes first in the key, so iterating visits the floors of a category together and
// by ascending level. `getDungeonList()` needs no sorting because of this.
std::map<Key, std::shared_ptr<DungeonModel>> floors;
std::map<Key, std::shared_ptr<Dungeon>> attempts;
const PlayerScoped of_player(DungeonData::dungeon_rank1, DungeonData::dungeon_rank2, DungeonData::dungeon_rank3,
                             attempts);
const ServerScoped of_server(floors);

} // namespace

std::shared_ptr<const DungeonModel> Dungeon::model() const
{
    return DungeonData::getModel(level, category);
}
/// Rounds the result. Otherwise players could see a number such as 7.000000000000001.
double Dungeon::getPenaltyPercent() const
{
    constexpr double precision = 1e9;
    // Keeps nine decimals. A penalty of 0.07 gives 7.000000000000001 after the multiplication, and
    // 7 after the rounding.
    return std::round(penalty * 100 * precision) / precision;
}
int Dungeon::getCurPowerRate() const
{
    return toInt32(100 - getPenaltyPercent());
}

void DungeonData::initModel(const Element& answer)
{
    floors.clear();
    for (const auto& floor : makeList<DungeonModel>(answer.child("dungeon_model_list").children("dungeon_model")))
        floors[{floor->category, floor->level}] = floor;
}

std::shared_ptr<const DungeonModel> DungeonData::getModel(int level, int category)
{
    // The key has the reverse order of the parameters. Both are integers, so the compiler wouldn't
    // notice a swap.
    return findRecord(floors, Key{category, level});
}

DungeonData::Floors DungeonData::getDungeonList(int category)
{
    Floors list;
    for (const auto& [key, floor] : floors)
        if (key.first == category) list.push_back(floor);
    return list;
}

DungeonData::Floors DungeonData::getDungeonCheckList(int category)
{
    constexpr int elite = 2;

    Floors list = getDungeonList(category);
    std::erase_if(list, [](const Floors::value_type& floor) { return floor->type != elite; });
    return list;
}

std::shared_ptr<Dungeon> DungeonData::getDungeon(int level, int category)
{
    return findRecord(attempts, Key{category, level});
}

std::shared_ptr<Dungeon> DungeonData::updateOne(const Element& element)
{
    // The lookup creates an empty entry for a new floor. A known attempt is updated in place, so
    // code that holds its pointer sees the new values.
    auto& dungeon = attempts[{element.integer("category"), element.integer("level")}];
    if (!dungeon) dungeon = std::make_shared<Dungeon>();
    dungeon->setData(element);
    return dungeon;
}

void DungeonData::updateDungeonList(const Element& answer)
{
    for (const Element& dungeon : answer.child("dungeon_list").children("dungeon")) updateOne(dungeon);
}

void DungeonData::updateDungeonOne(const Element& answer)
{
    if (const Element dungeon = answer.child("dungeon")) updateOne(dungeon);
}

void DungeonData::updateDungeonStatus(const Element& answer)
{
    const Element status = answer.child("dungeon_status");
    if (status && GameData::player) GameData::player->setDungeonStatus(status);
}

void DungeonData::updateBest(const Element& answer)
{
    for (const auto& row : makeList<BattlePlayer>(answer.child("top3_rank_list").children("battle_player"))) {
        // A rank that the answer lacks keeps its previous player.
        if (row->rank == 1) dungeon_rank1 = row;
        if (row->rank == 2) dungeon_rank2 = row;
        if (row->rank == 3) dungeon_rank3 = row;
    }
}

DungeonData::Reach DungeonData::reachOf(int level)
{
    constexpr int seen_ahead = 3;
    const int now = getCurDungeonLevel();
    // The order of the tests matters, because the last floor is both cleared and current once all
    // are cleared. If the player has cleared floor 12 of 50, floor 13 is `Current`, 14 to 16 are
    // `Near`, and 17 is `Unknown`.
    return GameData::player && level <= GameData::player->dungeon_last_level ? Cleared
           : level == now                                                    ? Current
           : level <= now + seen_ahead                                       ? Near
                                                                             : Unknown;
}

int DungeonData::getCurDungeonLevel(int category)
{
    if (!GameData::player || GameData::player->dungeon_category != category) return -1;
    const int next = GameData::player->dungeon_last_level + 1;
    const Floors list = getDungeonList(category);
    // The list is sorted, so its last element has the highest level. With 50 floors, all cleared,
    // the result is 50 and not 51.
    return list.empty() ? next : std::min(next, list.back()->level);
}
