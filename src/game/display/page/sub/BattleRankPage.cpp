/*
 * Shows one ranking at a time, chosen by tab. Opening the page or tapping a tab sends a request,
 * and the list is drawn once RankingData::loaded delivers its rows to choose(). One number serves
 * as tab index, as RankingData::Kind and as position in the `rankings` table, so the three orders
 * must stay the same.
 */
#include "game/display/page/sub/BattleRankPage.h"

#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/logic/DungeonLogic.h"
#include "game/logic/PlayerLogic.h"
#include "game/logic/PvpLogic.h"
#include "game/logic/RaidLogic.h"
#include "lib/L.h"

const Announce<BattleRankPage> announced{{.key = "battle_rank", .level = 5, .tracked_as = "배틀-랭킹 화면"}};

namespace {

// Holds what differs between the rankings, so that the page needs no branches of its own. `own`
// may return null, which hides the player's row.
struct Ranking {
    void (*request)();
    RankingData::Row (*own)();
    const char* about; ///< key of the text that explains the ranking
};

/// The rankings, in the order of the tabs.
const Ranking rankings[] = {
    {[] { PvpLogic::requestRanking(3); }, [] { return RankingData::getMyLeagueRank(3); },
     "UI_PAGE_BATTLE_RANKING_TEXT_MSG_TIER_BY_POINT"},
    {[] { PvpLogic::requestRanking(2); }, [] { return RankingData::getMyLeagueRank(2); },
     "UI_PAGE_BATTLE_RANKING_TEXT_MSG_TIER_BY_POINT"},
    {[] { PvpLogic::requestRanking(1); }, [] { return RankingData::getMyLeagueRank(1); },
     "UI_PAGE_BATTLE_RANKING_TEXT_MSG_TIER_BY_POINT"},
    {DungeonLogic::requestRanking, RankingData::getMyDungeonRank, "UI_PAGE_BATTLE_RANKING_TEXT_MSG_ORDER_BY_FIRSTCOME"},
    {RaidLogic::requestRaidOneRanking, RankingData::getMyRaidOneRank,
     "UI_PAGE_BATTLE_RANKING_TEXT_MSG_LAST_BOSS_RESULT"},
    {RaidLogic::requestRaidRanking, RankingData::getMyRaidRank, "UI_BOSS_RAID_ENTER_PAGE_TEXT_MSG_CURRENTLY_RESULT"},
    {PlayerLogic::requestGuildRanking, RankingData::getMyGuildRank, "UI_PAGE_BATTLE_RANKING_TEXT_MSG_REFRESH_TIME"},
    {PlayerLogic::requestHeroRanking, RankingData::getMyHeroRank, ""},
};

// Picks the ranking that fits the page the player came from. With any value other than 2 or 3 the
// league decides: 3 gives Gold, 2 gives Silver and the rest Bronze.
RankingData::Kind firstFor(int opened_from)
{
    constexpr int dungeon = 2, raid = 3, silver = 2, gold = 3;
    if (opened_from == dungeon) return RankingData::Dungeon;
    if (opened_from == raid) return RankingData::RaidBattle;
    const int league = GameData::player->league;
    return league == gold ? RankingData::Gold : league == silver ? RankingData::Silver : RankingData::Bronze;
}

/// Returns the player's row in the loaded list `rows`. If the player isn't in the list, returns `own`, which may be
/// older.
RankingData::Row newestOf(const RankingData::Row& own, const RankingData::List& rows)
{
    // Rows are matched by name. If `own` is null there is no name to look for, so the result is
    // null too.
    for (const RankingData::Row& row : rows)
        if (own && row->name == own->name) return row;
    return own;
}

} // namespace

void BattleRankPage::onCreated()
{
    tabs.onChosen([this](int tab) {
        tabs.choose(ranking_); // keeps the old tab until the new ranking arrives
        rankings[tab].request();
    });
    // A reply may arrive after the page was hidden, or for a kind that has no tab here. Both are
    // ignored.
    rankings_ = RankingData::loaded.watch([this](RankingData::Kind ranking, const RankingData::List& rows) {
        if (shown() && ranking <= RankingData::Heroes) choose(ranking, rows);
    });
}

void BattleRankPage::onActivated(int opened_from)
{
    const RankingData::Kind first = firstFor(opened_from);
    choose(first, {});
    // choose() has just shown this text because the list is empty. It is hidden again, since the
    // rows are still on their way and the ranking may well have some.
    text_empty.visible = false;
    rankings[first].request();
}

void BattleRankPage::choose(RankingData::Kind ranking, const RankingData::List& rows)
{
    const auto own = newestOf(rankings[ranking].own(), rows);
    ranking_ = ranking;
    tabs.choose(ranking);
    text_desc_tab.setText(L::g(rankings[ranking].about));
    // The clip's stops count from 1 and the rankings from 0, so ranking 0 stops at 1.
    instTabTitle.stopAt(ranking + 1);
    instSlotBundle.CleanPage();
    instSlotBundle.BuildOn(ranking, rows);
    instMySlot.BuildOn(ranking, own);
    instMyRow.visible = own != nullptr;
    text_empty.visible = rows.empty();
}
