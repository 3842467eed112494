#pragma once

#include "game/data/PaidItems.h"
#include "game/logic/Fought.h"

/// What the player does in the arena, and with the squad and the runes that also fight in the dungeon and against the
/// boss.
class PvpLogic {
public:
    static void addSquad(int place, int hero_id); ///< places count from 1
    static void clearSquad();
    static void autoSquad();

    static void getBattleList();                             ///< the opponents on offer
    static void refreshList();                               ///< others, for gold coins or free
    static void rankingBattle(int target_id, Fought fought); ///< against this player
    static void reqBattleLogListRecPopup(Then<> loaded);     ///< the records
    static void reqBattleLogListForArenaPage();              ///< only learns whether there are new ones
    static void getLeagueReward();
    static void requestRanking(int league);
    static void doBuyMarketPvpItem(int market_id, int count, int price); ///< for medals

    static void doEquipRune(int rune_id, int order, Then<> equipped = {}); ///< into that slot, from 1
    static void doClearRuneEquip();
    static void doUpgradeRune(int rune_id, int count, Then<> fused = {}); ///< so many times three become one
    static void doUpgradeRuneCash(int rune_id, const PaidItems& missing, Then<> fused); ///< once, with what is missing
};
