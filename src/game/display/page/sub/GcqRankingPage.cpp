#include "game/display/page/sub/GcqRankingPage.h"

#include "game/logic/GuildWarLogic.h"

const Announce<GcqRankingPage> announced{{.key = "gcq_rank", .level = 5, .back_key = false}};

namespace {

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
    tabs.onChosen([this] { ask(); });
    rankings_ = RankingData::loaded.watch([this](RankingData::Kind kind, const RankingData::List& rows) {
        if (shown() && kind == rankings[tabs.chosen()].kind) BuildActivated(rows);
    });
}

void GcqRankingPage::onActivated()
{
    tabs.choose(0);
    ask();
}

void GcqRankingPage::ask()
{
    instSlotBundle.CleanPage();
    BuildActivated({});
    part<DisplayObject>("text_empty").visible = false; // the ranking isn't loaded yet
    rankings[tabs.chosen()].request();
}

void GcqRankingPage::BuildActivated(const RankingData::List& rows)
{
    const auto& ranking = rankings[tabs.chosen()];
    instSlotBundle.BuildOn(ranking.kind, rows);
    instMySlot.BuildOn(ranking.kind, ranking.own());
    part<DisplayObject>("text_empty").visible = rows.empty();
    part<DisplayObject>("instMyRow").visible = instMySlot.visible;
}
