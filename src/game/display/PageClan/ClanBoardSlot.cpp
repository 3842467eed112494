/*
 * Shows a post and offers its removal. `Build()` keeps the post for the button's handler and
 * decides through `canRemove()` whether the button is visible, so a change in the player's rights
 * shows only after the next `Build()`.
 */
#include "game/display/PageClan/ClanBoardSlot.h"

#include "game/data/ClanData.h"
#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/bean/Player.h"
#include "game/display/onTap.h"
#include "game/logic/ClanLogic.h"
#include "platform/TextField.h"
#include "platform/TimeUtil.h"

const Announce<ClanBoardSlot> announced;

namespace {

bool canRemove(const ClanBoard& post)
{
    // The player's data must be loaded before a post is built.
    const int player = GameData::player->id;
    // Grades are ordered, so a grade above `Master` counts too. While no clan is loaded, the check
    // for the streamer fails.
    return post.player_id == player || GuildData::guild_player.grade >= GuildMember::Master ||
           (ClanData::guildClan && ClanData::guildClan->master_id == player);
}

} // namespace

ClanBoardSlot::ClanBoardSlot(const ArtNode& art) : Clip(art)
{
    onTap(part("btn_del"), "btn_click1", [this] { ClanLogic::doDelBoard(post_->id); });
}

void ClanBoardSlot::Build(const std::shared_ptr<ClanBoard>& post)
{
    post_ = post;
    part<TextField>("text_level").setText(std::to_string(post->player_level));
    part<TextField>("text_name").setText(post->player_name);
    part<TextField>("text_date").setText(TimeUtil::yyyyMMdd(post->write_at));
    part<TextField>("text_desc").setText(post->detail);
    part<DisplayObject>("btn_del").visible = canRemove(*post);
}
