#pragma once

#include "game/data/bean/BattlePlayer.h"
#include "game/data/bean/Pvp.h"
#include "game/data/bean/Rune.h"
#include "lib/Updater.h"

/// The arena: runes, opponents, the battle log, the rewards of the leagues, and the medal store.
class PvpData {
public:
    using Runes = std::vector<std::shared_ptr<Rune>>;
    static std::vector<std::shared_ptr<BattlePlayer>> ranking_player_list; ///< the opponents that the arena offers
    static std::vector<std::shared_ptr<BattleLog>> battle_log_list;        ///< the newest first
    static int last_battle_log_id; ///< highest id received since the login; the server sends only newer battles

    // Tables
    static void initRune(const Element& answer);
    static void initMarketPvp(const Element& answer);
    static void initModel(const Element& answer); ///< reads the leagues' rewards
    static std::shared_ptr<const RuneModel> getRuneModel(int id);
    static std::vector<std::shared_ptr<const LeagueRewardModel>> getRewardList(int league);
    static std::vector<std::shared_ptr<const MarketPvpModel>> getMarketPvpModelList(int league);
    static std::shared_ptr<const MarketPvpModel> getMarketModel(int id);

    // The player's runes
    static void initRuneList(const Element& answer);
    static void renewRuneList(const Element& answer); ///< replaces the player's runes with those in the answer
    static std::shared_ptr<Rune> updateOne(const Element& rune);
    static void updateRuneList(const Element& answer);
    static std::shared_ptr<Rune> getRune(int rune_id);
    static Runes getRuneList();  ///< the highest level first, without empty stacks
    static Runes getRuneList2(); ///< stacks with at least one rune that isn't equipped

    // Battles
    static void updateBattleList(const Element& answer);
    static void updateBattleLogList(const Element& answer);
    static bool IsBeNewRecArena(); ///< whether the log contains a battle that the player hasn't seen
    static void markRead();        ///< marks all battles in the log as seen
};
