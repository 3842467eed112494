/*
 * Shows the benefits of one VIP level and the state of its two rewards. `Build()` stores the
 * level, which the handler of `btn_reach` reads when tapped, so one slot can be rebuilt for
 * different levels. `buildReward()` fills a row of rewards from its code, and `buildState()` sets
 * a button and its text together.
 */
#include "game/display/PageVip/CSlotVip.h"

#include "game/Setting.h"
#include "game/data/CReward.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/data/model/PlayerModels.h"
#include "game/logic/VipLogic.h"
#include "lib/L.h"

const Announce<CSlotVip> announced;

CSlotVip::CSlotVip(const ArtNode& art) : Clip(art)
{
    onTap(btn_reach, "btn_click1", [this] { VipLogic::doGetReachVipReward(level_); });
    onTap(btn_dialy, "btn_click1", VipLogic::doGetDailyVipReward);
}

void CSlotVip::SetSprite(View& page)
{
    insReachRewardSLot.SetSprite(page);
    insDailyRewardSLot.SetSprite(page);
}

void CSlotVip::Build(int level)
{
    const Player& player = *GameData::player;
    const auto model = GameData::getVip(level);
    text_vip_level.setText((Setting::IS_OSTREL ? "NOBLE " : "VIP ") + std::to_string(level));
    text_benefit.setText(model ? model->benefit_text : "");
    // Scrolls to the top only if the level changes. A rebuild for the same level keeps the reading
    // position.
    if (std::exchange(level_, level) != level) benefits.toTop();
    buildReward(model ? model->reward_reach : "", insReachRewardSLot);
    buildReward(model ? model->reward_daily : "", insDailyRewardSLot);
    // A player of level 5 can collect this reward for level 3 if it is still waiting, but the
    // daily one only for level 5.
    buildState(btn_reach, text_reach_reward, player.vip >= level, player.getChkVipReward(level) == 0);
    buildState(btn_dialy, text_daily_reward, player.vip == level, player.enable_vip_daily_reward == 1);
    // Must follow `buildState()`, which has just written to this text. Levels above the player's
    // keep the red message.
    if (player.vip > level) text_daily_reward.setText(""); // players get the daily reward of their own level only
}

void CSlotVip::buildReward(const std::string& code, CSlotAssetBundle& row)
{
    CRewardQuest reward;
    reward.MakeDataWithCode(code);
    row.Build(&reward);
}

void CSlotVip::buildState(Button& button, TextField& text, bool is_mine, bool waits)
{
    constexpr std::uint32_t green = 0x0cff00, grey = 0xd6d6d5, red = 0xf12929;

    button.enable(is_mine && waits);
    text.setText(L::g(!is_mine ? "UI_PAGE_ATTACK_TEXT_MSG_RECEIVE_DISABLE"
                      : waits  ? "UI_PAGE_ATTACK_TEXT_MSG_RECEIVE_ENABLE"
                               : "UI_PAGE_ATTACK_TEXT_MSG_RECEIVE_DONE"));
    text.setColor(!is_mine ? red : waits ? green : grey);
}
