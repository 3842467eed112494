#include "game/data/BattleResult.h"

#include "game/data/CReward.h"

BattleResult BattleResult::last;

void BattleResult::read(const Element& answer, const Element& amounts)
{
    last = {};
    last.gold = amounts.whole("gold");
    last.exp = amounts.whole("exp");
    last.medal = amounts.whole("medal");
    last.damage = amounts.whole("damage");
    last.total_damage = amounts.whole("total_damage");
    if (const Element rewarded = answer.child("rewarded")) {
        last.reward = std::make_shared<CReward>();
        last.reward->procDataFromRewarded(rewarded);
    }
}
