/*
 * Copies a guild's data into the row's texts and icons, and opens the details of that guild on a
 * tap.
 */
#include "game/display/PageGuild/CSlotGuild.h"

#include "game/display/popup/main/GuildDetailInfoPopup.h"

const Announce<CSlotGuild> announced;

CSlotGuild::CSlotGuild(const ArtNode& art) : Clip(art)
{
    // Uses the guild stored by the latest `Build`, so one handler serves a reused row.
    onTap(part("btn_guild_detail_info"), "btn_click1", [this] { Popup::open<GuildDetailInfoPopup>(guild_); });
}

void CSlotGuild::Build(const std::shared_ptr<Guild>& guild)
{
    guild_ = guild;
    part<Clip>("instIconGuildGrade").stopAt(guild->grade);
    part<TextField>("text_guild_name").setText(guild->name);
    part<TextField>("text_master_name").setText(guild->leaders());
    part<TextField>("text_intro").setText(guild->intro);
    part<TextField>("text_count").setText(std::to_string(guild->cur_member) + "/" + std::to_string(guild->max_member));
    // The lock marks guilds whose `is_public` is 0 or less.
    part<DisplayObject>("insLock").visible = guild->is_public <= 0;
}
