#pragma once

#include <vector>

#include "game/data/bean/BattlePlayer.h"
#include "lib/Updater.h"

/// The game's rankings. They aren't stored, but passed on to the page that shows them.
class RankingData {
public:
    using Row = std::shared_ptr<BattlePlayer>;
    using List = std::vector<Row>;

    /// The rankings, in the order of the ranking page's tabs. The last three have pages of their own instead of a tab.
    enum Kind { Gold, Silver, Bronze, Dungeon, RaidBattle, RaidTotal, Guilds, Heroes, Event, GcqPoints, GcqWins };

    static UpdaterOf<Kind, const List&> loaded; ///< called with the rows of a ranking, sorted by rank

    static List read(const Element& answer);
    static void load(Kind kind, const Element& answer);

    // Return the row of the player, or of the player's guild, in a ranking. Return null if there is no such row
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
