#pragma once

#include "game/data/bean/BattlePlayer.h"

/// The row that stands for the player, or the player's guild, under each ranking; null when there is none.
class RankingData {
public:
    using Row = std::shared_ptr<BattlePlayer>;

    static Row getMyLeagueRank(int league);
    static Row getMyDungeonRank();
    static Row getMyRaidOneRank();
    static Row getMyRaidRank();
    static Row getMyHeroRank();
    static Row getMyGuildRank();
    static Row getMyEventRank();
    static Row getMyGcqGuildRank();
    static Row getMyGcqGuildWinRank();
};
