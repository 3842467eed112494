/*
 * Fills a row from a `BattlePlayer` whose fields have other uses here: `guild_name` leads to the
 * streamer's picture, `level` is shown as the count and `ladder` as the points.
 */
#include "game/display/PageClan/ClanRankSlot.h"

#include "game/common/data/ImageResource.h"
#include "lib/StringUtil.h"

const Announce<ClanRankSlot> announced;

void ClanRankSlot::Build(const std::shared_ptr<BattlePlayer>& clan)
{
    ImageResource::showFrom(part("instBjPos"), clan->guild_name);
    part<TextField>("text_rank").setText(StringUtil::commaInt(clan->rank));
    part<TextField>("text_name").setText(clan->name);
    part<TextField>("text_count").setText(StringUtil::commaInt(clan->level));
    part<TextField>("text_point").setText(StringUtil::commaInt(clan->ladder));
}
