/*
 * Turns the server's rankings into sorted rows and hands them to the listeners of `loaded` without
 * storing them. The player's or guild's own row isn't taken from those lists, but built on request
 * from the data of the player, guild, raid or event. It has the same type as the other rows, so a
 * page can treat them alike.
 */
#include "game/data/RankingData.h"

#include <algorithm>

#include "game/data/AttackData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/RaidData.h"
#include "game/data/Records.h"
#include "game/data/bean/Player.h"

UpdaterOf<RankingData::Kind, const RankingData::List&> RankingData::loaded;

namespace {

// The null result without a player is what callers such as `getMyRaidRank()` rely on, as they
// don't check for one themselves.
RankingData::Row ownRow(int rank, std::int64_t ladder)
{
    if (!GameData::player) return nullptr;
    auto row = std::make_shared<BattlePlayer>();
    row->id = GameData::player->id;
    row->name = GameData::player->name;
    row->level = GameData::player->level;
    row->guild_name = GameData::player->guild_name;
    row->rank = rank;
    row->ladder = ladder;
    return row;
}

/// Returns the row of the player's guild.
RankingData::Row guildRow(int Guild::*rank, double Guild::*score)
{
    const auto guild = GuildData::guild;
    // Both tests are needed: guild data may be present while the player's `guild_id` says that
    // there is no membership.
    if (!guild || !GameData::player || GameData::player->guild_id <= 0) return nullptr;
    auto row = std::make_shared<BattlePlayer>();
    row->id = guild->id;
    row->name = guild->name;
    row->level = guild->grade;
    // A null member pointer leaves the field at its default, for callers that fill it in
    // themselves.
    if (rank) row->rank = (*guild).*rank;
    if (score) {
        row->hero_ladder = (*guild).*score;
        row->ladder = std::int64_t(row->hero_ladder); // the score without its fraction
    }
    return row;
}

} // namespace

RankingData::List RankingData::read(const Element& answer)
{
    List rows = makeList<BattlePlayer>(answer.child("rank_list").children("battle_player"));
    // Rows that share a rank stay in the server's order.
    std::stable_sort(rows.begin(), rows.end(), [](const Row& a, const Row& b) { return a->rank < b->rank; });
    return rows;
}

void RankingData::load(Kind kind, const Element& answer)
{
    // The list is a temporary that ends with this statement, so a listener that needs the rows
    // later must copy the list.
    loaded.update(kind, read(answer));
}

RankingData::Row RankingData::getMyLeagueRank(int league)
{
    const auto player = GameData::player;
    // The player belongs to one league, so the pages of the other leagues get null.
    return player && player->league == league ? ownRow(player->rank, player->ladder) : nullptr;
}

RankingData::Row RankingData::getMyDungeonRank()
{
    const auto player = GameData::player;
    // The last dungeon level takes the place of the score.
    return player ? ownRow(player->dungeon_rank, player->dungeon_last_level) : nullptr;
}

RankingData::Row RankingData::getMyRaidOneRank()
{
    return ownRow(RaidData::player_raid.rank_one, RaidData::player_raid.point_one);
}

RankingData::Row RankingData::getMyRaidRank()
{
    return ownRow(RaidData::player_raid.rank, RaidData::player_raid.point);
}

RankingData::Row RankingData::getMyHeroRank()
{
    // `ownRow()` takes a whole number as score, but this ranking uses `hero_ladder`. The zeros are
    // overwritten below, except `ladder`, which stays 0. The null check also covers the reads of
    // `GameData::player` that follow.
    const auto row = ownRow(0, 0);
    if (!row) return nullptr;
    row->rank = GameData::player->hero_rank;
    row->hero_ladder = GameData::player->hero_ladder;
    return row;
}

RankingData::Row RankingData::getMyGuildRank()
{
    // The rank is stored outside the guild and the contribution needs a conversion, so neither
    // fits a member pointer of `guildRow()`. A row that isn't null proves that `GuildData::guild`
    // is set.
    const auto row = guildRow(nullptr, nullptr);
    if (!row) return nullptr;
    row->rank = GuildData::guild_rank;
    row->hero_ladder = double(GuildData::guild->contribution);
    return row;
}

RankingData::Row RankingData::getMyEventRank()
{
    constexpr int defence = 1;
    const auto event = AttackData::chkEventDefense(defence);
    // Null if no such event is found or the player has no standing in it.
    const auto standing = event ? AttackData::getEventPlayer(event->id) : nullptr;
    return standing ? ownRow(standing->rank, standing->point) : nullptr;
}

RankingData::Row RankingData::getMyGcqGuildRank()
{
    return guildRow(&Guild::cq_rank, &Guild::cq_point);
}
RankingData::Row RankingData::getMyGcqGuildWinRank()
{
    return guildRow(&Guild::win_rank, &Guild::ladder);
}
