/*
 * Combines a server's answer with gains that were worked out beforehand into one result for the
 * popups. Fields that are only set for the campaign keep their defaults here.
 */
#include "game/data/BattleResult.h"

#include "game/data/CReward.h"

BattleResult BattleResult::read(const Battle& battle, const Element& answer, const Gains& gains)
{
    const Element replay = answer.child("battle");
    // The raid nests its gold and damage in an element of its own; the other kinds have them at
    // the top level.
    const Element amounts = battle.kind == Battle::BossRaid ? answer.child("raid") : answer;
    BattleResult result{.battle = battle, .reward = gains.reward};
    result.is_replayed = bool(replay);
    result.level = gains.level;
    // In the arena, the replay is missing if the opponent had no defenders. The player has then won.
    result.is_won = replay ? replay.text("result") == "Win" : battle.kind == Battle::Arena;
    result.gold = amounts.integer("gold");
    // For a raid, experience and medals stay 0.
    if (battle.kind != Battle::BossRaid) {
        result.exp = answer.integer("exp");
        result.medal = answer.integer("medal");
    }
    result.ladder_point = answer.integer("ladder_point");
    result.cur_ladder = answer.integer("cur_ladder");
    result.org_rank = answer.integer("org_rank");
    result.cur_rank = answer.integer("cur_rank");
    result.damage = amounts.whole("damage");
    result.total_damage = amounts.whole("total_damage");
    return result;
}
