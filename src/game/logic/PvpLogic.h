#pragma once

#include "game/data/PaidItems.h"
#include "game/logic/Fought.h"

/// The actions of the arena, its squad and the squad's runes. The squad also fights in the dungeon and the boss raid.
class PvpLogic {
public:
    static void addSquad(int place, int hero_id); ///< `place` is the place in the squad, from 1
    static void clearSquad();
    static void autoSquad();

    static void getBattleList();                             ///< loads the current opponents
    static void refreshList();                               ///< gets other opponents, for gold or for free
    static void rankingBattle(int target_id, Fought fought); ///< `target_id` is the opponent
    static void reqBattleLogListRecPopup(Then<> loaded);     ///< loads the past battles
    static void reqBattleLogListForArenaPage();              ///< only checks whether there are new battles
    static void getLeagueReward();
    static void requestRanking(int league);
    static void doBuyMarketPvpItem(int market_id, int count, int price); ///< the price is paid in medals

    static void doEquipRune(int rune_id, int order, Then<> equipped = {}); ///< `order` is the slot, from 1
    static void doClearRuneEquip();
    static void doUpgradeRune(int rune_id, int count, Then<> fused = {}); ///< fuses three runes into one, `count` times

    /// Buys missing runes, then fuses three runes into one.
    static void doUpgradeRuneCash(int rune_id, const PaidItems& missing, Then<> fused);
};
