/*
 * Decides how the player pays for the next battle: with points if there are enough, else with one
 * potion, else with gold. A table links each priced kind of battle to its points, its price and
 * its potion.
 */
#include "game/data/BattleCost.h"

#include "game/Config.h"
#include "game/data/GameData.h"
#include "game/data/ItemData.h"
#include "game/data/RaidData.h"
#include "game/data/Value.h"
#include "game/data/bean/Item.h"
#include "game/data/bean/Player.h"

namespace {

struct Price {
    Battle::Kind kind;
    int (*points)(); ///< returns how many points the player has for such battles
    const char *needed, *potion;
};

// The table is constant, but the points change, so each row holds a function that reads them when
// asked.
constexpr Price prices[] = {
    {Battle::Arena, [] { return GameData::player->bp; }, "ValueUseBp", Config::BP_POTION_KEY},
    {Battle::Dungeon, [] { return GameData::player->dp; }, "ValueDungeonDp", Config::DP_POTION_KEY},
    {Battle::BossRaid, [] { return RaidData::player_raid.rp; }, "ValueRaidBattleRp", Config::RP_POTION_KEY},
};

} // namespace

BattleCost BattleCost::of(Battle::Kind kind)
{
    for (const auto& [priced, points, needed, potion] : prices) {
        if (priced != kind) continue;
        const auto model = ItemData::getItemModelByKey(potion);
        const auto owned = ItemData::getItemByKey(potion);
        if (points() >= Value::getInt(needed)) return {Points, Value::getInt(needed), model};
        if (owned && owned->count > 0) return {Potion, 1, model};
        return {Cash, model ? ItemData::getPrice(*model) : 0, model};
    }
    // Kinds without a row, such as `Stage`, cost 0 points.
    return {};
}
