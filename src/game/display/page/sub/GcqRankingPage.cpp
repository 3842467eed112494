/*
 * Shows two guild rankings, one per tab, along with the own guild's row. Choosing a tab just sends
 * the request. The tab and its rows change together in BuildActivated() once RankingData::loaded
 * reports the matching kind, and tab_ keeps the number of the ranking on display.
 */
#include "game/display/page/sub/GcqRankingPage.h"

#include "game/logic/GuildWarLogic.h"

const Announce<GcqRankingPage> announced{{.key = "gcq_rank", .level = 5, .back_key = false}};

namespace {

// The index in this table is the number of the tab, so its order must match the order of the tabs.
const struct {
    RankingData::Kind kind;
    void (*request)();
    RankingData::Row (*own)();
} rankings[] = {
    {RankingData::GcqPoints, &GuildWarLogic::reqGcqRanking, &RankingData::getMyGcqGuildRank},
    {RankingData::GcqWins, &GuildWarLogic::reqGuildRanking, &RankingData::getMyGcqGuildWinRank},
};

} // namespace

void GcqRankingPage::onCreated()
{
    tabs.onChosen([this](int tab) {
        tabs.choose(tab_); // keeps the old tab until the new ranking arrives
        rankings[tab].request();
    });
    rankings_ = RankingData::loaded.watch([this](RankingData::Kind kind, const RankingData::List& rows) {
        // A ranking of a kind that isn't in the table, or one that arrives while the page is
        // hidden, changes nothing.
        for (int tab = 0; tab < std::ssize(rankings); ++tab)
            if (shown() && kind == rankings[tab].kind) BuildActivated(tab, rows);
    });
}

void GcqRankingPage::onActivated()
{
    BuildActivated(0, {});
    // This must follow BuildActivated(), which shows the note whenever it gets no rows.
    part<DisplayObject>("text_empty").visible = false; // hidden until the ranking is loaded
    rankings[0].request();
}

void GcqRankingPage::BuildActivated(int tab, const RankingData::List& rows)
{
    const auto& ranking = rankings[tab];
    tab_ = tab;
    tabs.choose(tab);
    instSlotBundle.CleanPage();
    instSlotBundle.BuildOn(ranking.kind, rows);
    instMySlot.BuildOn(ranking.kind, ranking.own());
    part<DisplayObject>("text_empty").visible = rows.empty();
    part<DisplayObject>("instMyRow").visible = instMySlot.visible;
}
