/*
 * Fills the player's own row below the list of rewards. `show()` in the header finds the player's
 * tier first, because `showPlayer()` and the tap on the box both read `own_`.
 */
#include "game/display/popup/main/RankRewardPopup.h"

#include "game/data/GameData.h"
#include "game/data/GuildData.h"
#include "game/data/bean/Guild.h"
#include "game/data/bean/Player.h"
#include "game/display/memberName.h"
#include "lib/StringUtil.h"

RankRewardPopup::RankRewardPopup(const ArtNode& art, std::shared_ptr<CTooltipBox> tooltip)
    : Popup(art), mpTooltip(std::move(tooltip))
{
}

void RankRewardPopup::onCreated()
{
    instSlotBundle.SetSprite(*this, mpTooltip);
    instIconBox.onClick([this] {
        // Without a tier of their own, the player gets no tooltip.
        if (own_) mpTooltip->Show(instIconBox, *own_);
    });
    onTap(part("btn_reward"), "btn_click1", [this] { claim(); });
}

void RankRewardPopup::showPlayer(int rank, bool waits, int league)
{
    const Player& player = *GameData::player;
    const auto guild = player.guild_id > 0 ? GuildData::guild : nullptr;
    part<TextField>("text_level").setText(std::to_string(player.level));
    part<TextField>("text_player_name").setMarkup(memberName(guild ? guild->name : "", player.name));
    part<TextField>("text_rank").setText(StringUtil::rank(rank));
    part<Button>("btn_reward").enable(waits);
    instIconBox.stopAt(CSlotEventDefenseReward::boxOf(league, waits));
    // The tier's `reward_grade` takes precedence. Without a tier, the guild's grade appears, but
    // only in the arena (`league` above 0). A result of 0 hides the badge.
    const int badge = own_ ? own_->reward_grade : league > 0 && guild ? guild->grade : 0;
    instIconGuildGrade.visible = badge > 0;
    if (badge > 0) instIconGuildGrade.stopAt(badge);
}
