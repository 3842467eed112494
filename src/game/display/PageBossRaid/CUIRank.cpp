/*
 * Shows the ranking of the chosen tab and is built again whenever the player chooses another.
 * `Build()` first empties all rows, then fills them from the raid's data through `showRow()`,
 * which also serves the player's own row. While the raid is idle, only the player's name and the
 * background for an empty list remain.
 */
#include "game/display/PageBossRaid/CUIRank.h"

#include "game/data/GameData.h"
#include "game/data/RaidData.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "lib/StringUtil.h"

const Announce<CUIRank> announced;

namespace {

constexpr int by_battle = 0, by_guild = 2, rows = 5;

} // namespace

CUIRank::CUIRank(const ArtNode& art) : Clip(art)
{
    tabs.onChosen([this](int) { Build(); });
}

void CUIRank::Build()
{
    const Raid& raid = RaidData::raid;
    const PlayerRaid& own = RaidData::player_raid;
    const int tab = tabs.chosen();
    // The tab between the other two, number 1, falls through to `rank_all`.
    const auto& ranks = tab == by_battle ? raid.rank_one : tab == by_guild ? raid.rank_guild : raid.rank_all;
    const bool is_day = tab == by_battle, has_begun = RaidData::getStatus() != Raid::Idle;

    // Empties all five rows first, because a shorter ranking would otherwise leave texts of the
    // previous tab behind.
    for (int row = 0; row < rows; ++row) {
        part<DisplayObject>("instRow_" + std::to_string(row)).visible = has_begun && row < int(ranks.size());
        for (const char* field : {"text_rank_", "text_name_", "text_dmg_"})
            part<TextField>(field + std::to_string(row)).setText("");
    }
    instBgState.visible = !has_begun || ranks.empty();
    instTitle.visible = !instBgState.visible;
    // Tabs count from 0, but frames from 1.
    instTitle.stopAt(tab + 1);
    const std::string name = GameData::player ? GameData::player->name : "";
    part<TextField>("text_name_my").setText(name);
    for (const char* field : {"text_rank_my", "text_dmg_my", "text_timestamp"}) part<TextField>(field).setText("");
    if (!has_begun) return;

    int row = 0;
    // In these entries, `ladder` carries the damage.
    for (const auto& [rank, player] : ranks) showRow(std::to_string(row++), rank, player->name, player->ladder);
    // The row name "my" leads to the fields `text_rank_my`, `text_name_my` and `text_dmg_my`. The
    // tab of single battles has its own rank and points.
    showRow("my", is_day ? own.rank_one : own.rank, name, is_day ? own.point_one : own.point);
    part<TextField>("text_timestamp").setText(is_day ? raid.event_rank_view : raid.raid_rank_view);
}

void CUIRank::showRow(const std::string& row, std::int64_t rank, const std::string& name, std::int64_t damage)
{
    part<TextField>("text_rank_" + row).setText(StringUtil::rank(int(rank)));
    part<TextField>("text_name_" + row).setText(name);
    part<TextField>("text_dmg_" + row).setText(CDrovutil::ConvertTenThousand(damage));
}
