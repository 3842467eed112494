/*
 * Both claims share one path: `claim()` sends the request, then plays the sound and shows the
 * gains from the answer.
 */
#include "game/logic/VipLogic.h"

#include "game/Ui.h"
#include "game/common/SoundControl.h"
#include "game/logic/Action.h"

namespace {

void claim(Action request, RewardFor what)
{
    // `what` is captured by value, as the answer may arrive after `claim()` has returned.
    request.hidingRefusals().send([what](const Answer& answer) {
        SoundControl::play("get_some");
        ui().give(answer.gains.all(), what);
    });
}

} // namespace

void VipLogic::doGetDailyVipReward()
{
    claim(Action("vip/doGetDailyReward"), RewardFor::VipDay);
}

void VipLogic::doGetReachVipReward(int vip_level)
{
    claim(Action("vip/doGetVipReward").with("vip_level", vip_level), RewardFor::VipLevel);
}
