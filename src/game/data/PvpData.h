#pragma once

#include "game/data/bean/BattlePlayer.h"
#include "game/data/bean/Pvp.h"
#include "game/data/bean/Rune.h"
#include "lib/Updater.h"

/// The arena: runes, opponents, the record of battles, the rewards of the leagues and what their medals buy.
class PvpData {
public:
    using Runes = std::vector<std::shared_ptr<Rune>>;
    static std::vector<std::shared_ptr<BattlePlayer>> ranking_player_list; ///< the opponents on offer
    static std::vector<std::shared_ptr<BattleLog>> battle_log_list;        ///< the newest first
    static int last_battle_log_id; ///< the highest of this run: the server sends what came after it

    // Tables
    static void initRune(const Element& answer);
    static void initMarketPvp(const Element& answer);
    static void initModel(const Element& answer); ///< the leagues' rewards
    static std::shared_ptr<const RuneModel> getRuneModel(int id);
    static std::vector<std::shared_ptr<const LeagueRewardModel>> getRewardList(int league);
    static std::vector<std::shared_ptr<const MarketPvpModel>> getMarketPvpModelList(int league);
    static std::shared_ptr<const MarketPvpModel> getMarketModel(int id);

    // The player's runes
    static void initRuneList(const Element& answer);
    static void renewRuneList(const Element& answer); ///< the answer lacks what the player has no more
    static std::shared_ptr<Rune> updateOne(const Element& rune);
    static Runes updateRuneList(const Element& answer);
    static std::shared_ptr<Rune> getRune(int rune_id);
    static Runes getRuneList();  ///< all that the player has, the strongest first
    static Runes getRuneList2(); ///< of which one is free

    // Battles
    static void updateBattleList(const Element& answer);
    static void updateBattleLogList(const Element& answer);
    static bool IsBeNewRecArena(); ///< a battle that the player has not looked at
    static void markRead();        ///< he has looked at all of them
};
