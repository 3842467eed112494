#include "game/logic/GachaLogic.h"

#include <map>

#include "game/Ui.h"
#include "game/data/Belongings.h"
#include "game/data/CReward.h"
#include "game/data/ItemData.h"
#include "game/data/PlayerScoped.h"
#include "game/data/Value.h"
#include "game/logic/Action.h"
#include "game/logic/ItemLogic.h"

namespace {

std::map<int, CReward> prizes; ///< the key is the kind of gacha draw, from 1 to 3
const ServerScoped of_server(prizes);

/// Returns the item key of the star ticket that pays for a kind of gacha draw, such as "Gacha1".
std::string keyOf(int kind)
{
    return "Gacha" + std::to_string(kind);
}

} // namespace

int GachaLogic::getTicketCount(int kind)
{
    return ItemData::getItemCountByKey(keyOf(kind));
}

const CReward& GachaLogic::getDisplayGacha(int kind)
{
    // The server's setting "ValueGacha1" contains the prizes of the first kind of draw.
    const auto [found, is_new] = prizes.try_emplace(kind);
    if (is_new) found->second.MakeDataWithCode(Value::getString("Value" + keyOf(kind)));
    return found->second;
}

void GachaLogic::gachaItemCheck(int kind, int count)
{
    ItemLogic::useOrBuy(keyOf(kind), count, [=](const PaidItems& stars) { gacha(kind, count, stars); });
}

void GachaLogic::gacha(int kind, int count, const PaidItems& stars)
{
    Action("item/doGacha")
        .with("type", kind)
        .with("count", count)
        .with("cash", stars)
        .quest("GachaCount")
        .whenDoneUnheard([](const Belongings& owned_before) {
            ui().give(Belongings::now().gainsSince(owned_before).reward, RewardFor::Draw);
            ItemLogic::reqGachaPageOnly();
        })
        .storing({.replaces = {"player_gacha"}})
        .send([](const Answer& answer) { ui().give(answer.gains.reward, RewardFor::Draw); });
}
