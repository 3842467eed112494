#include "game/logic/VipLogic.h"

#include "game/common/SoundControl.h"
#include "game/data/GameData.h"
#include "game/display/page/sub/VipPage.h"
#include "game/display/popup/main/PackageItemPopup.h"
#include "game/logic/Action.h"

namespace {

void claim(Action request, RewardFor what)
{
    request.silently().send([what](const Answer& answer) {
        const auto reward = std::make_shared<CRewardQuest>();
        if (const Element rewarded = answer.child("rewarded")) reward->procDataFromRewarded(rewarded);
        GameData::update(answer);
        SoundControl::play("get_some");
        PackageItemPopup::load(reward, what);
        if (const auto page = Page::find<VipPage>()) page->PageIn();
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
