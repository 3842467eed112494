/*
 * Shows a countdown and the reward that can be collected at its end. onChanged draws the reward
 * and watches the player's countdown; each update then runs only onUpdateRemain, which sets the
 * time, the button and the effect. Both methods depend on golden_chk: below 0 there is no reward
 * to show, and only above 0 can one be ready.
 */
#include "game/display/popup/main/GoldenTimePopup.h"

#include <algorithm>

#include "game/data/CReward.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/logic/PlayerLogic.h"
#include "lib/L.h"

const Announce<GoldenTimePopup> announced{{.key = "golden", .tracked_as = "골든타임 화면"}};

void GoldenTimePopup::onCreated()
{
    tips.addTo(instSlot);
    onTap(btn_reward, "btn_click1", [this] {
        close();
        PlayerLogic::getGoldenEventReward();
    });
}

void GoldenTimePopup::onActivated()
{
    onChanged();
}

void GoldenTimePopup::onChanged()
{
    ticks_ = GameData::player->golden_remain.watch({this, &GoldenTimePopup::onUpdateRemain});
    showReward();
    // Sets the time and the button right away instead of at the next update of the countdown.
    onUpdateRemain();
}

void GoldenTimePopup::showReward()
{
    const Player& player = *GameData::player;
    const auto reward = player.golden_chk < 0 ? nullptr : CDrovutil::GetObjectWithCode(player.golden_reward);
    instSlot.visible = part<DisplayObject>("text_reward1").visible = reward != nullptr;
    part<DisplayObject>("all_taken").visible = player.golden_chk < 0;
    instSlot.BuildOnObject(reward);
    text_name.setText(reward ? nameOf(*reward) : "");
}

void GoldenTimePopup::onUpdateRemain()
{
    constexpr std::uint32_t white = 0xFFFFFF, can_be_taken = 0xFFF600;

    const Player& player = *GameData::player;
    // A count below 0 is treated as 0, so the reward is also ready if the countdown has passed its
    // end.
    const int left = player.golden_chk > 0 ? std::max(0, player.golden_remain.count) : 0;
    const bool is_ready = player.golden_chk > 0 && left == 0;
    text_remain.setText(CDrovutil::ConvertTimeString(left));
    text_remain.setColor(is_ready ? can_be_taken : white);
    text_desc.setText(L::g(player.golden_chk <= 0 ? "UI_POPUP_GOLDENTIME_TEXT_MSG_GOLDENTIME_ALL_DONE"
                           : is_ready             ? "UI_POPUP_GOLDENTIME_TEXT_MSG_LETS_REWARD"
                                                  : "UI_POPUP_GOLDENTIME_TEXT_MSG_REWARD_RULE"));
    btn_reward.enable(is_ready);
    // Starts the effect only when the reward becomes ready. Later updates find it visible and let
    // it play on, so `visible` must be set after this test.
    if (is_ready && !effect.visible) effect.playFrom(1);
    if (!is_ready) effect.stop();
    effect.visible = is_ready;
}
