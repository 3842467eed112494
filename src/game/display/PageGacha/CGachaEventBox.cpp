/*
 * Shows the event in `GameData::player_gacha`, or a blank panel if there is none. `Build` reads
 * the state anew each time and passes the points to `BuildGauge`, so it must be called again after
 * they change.
 */
#include "game/display/PageGacha/CGachaEventBox.h"

#include <algorithm>

#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/CDrovutil.h"
#include "game/display/onTap.h"
#include "game/logic/ItemLogic.h"
#include "lib/L.h"
#include "lib/StringUtil.h"

const Announce<CGachaEventBox> announced;

CGachaEventBox::CGachaEventBox(const ArtNode& art) : Clip(art)
{
    onTap(btn_reward, "btn_click1", [] {
        // The event is looked up at the time of the tap, when it may be gone.
        if (GameData::player_gacha) ItemLogic::doGachaEventReward(GameData::player_gacha->id);
    });
}

void CGachaEventBox::Build()
{
    const auto event = GameData::player_gacha;
    instblank.visible = !event;
    instEvent.visible = event != nullptr;
    if (!event) return;
    text_name.setText(event->name);
    text_name.setColor(CDrovutil::GetColorOnGrade(event->grade));
    text_desc.setText(event->desc);
    instItem.BuildOnObject(CDrovutil::GetObjectWithCode(event->reward));
    const bool done = event->buy_count > 0;
    btn_reward.visible = !done;
    // `dis_btn` only paints the button grey. If points are missing, a tap still sends the request, and the server's
    // refusal tells the player why.
    dis_btn.visible = done || event->point < event->max_count;
    lbl_event_btn_text1.setText(
        L::g(done ? "UI_PAGE_GACHA_IMAGE_BTN_DISABLE_EVENT_REWARD_DONE" : "UI_GACHA_EVENT_IMAGE_BTN_NORMAL_GET"));
    BuildGauge(done, event->point, event->max_count);
}

void CGachaEventBox::BuildGauge(bool done, int points, int full)
{
    constexpr double width = 429;

    // Extra points aren't shown: 120 of 100 appears as 100 of 100.
    const int shown = std::min(points, full);
    instComplete.visible = done;
    text_num.setText(done ? "" : StringUtil::outOf(shown, full));
    // 50 of 200 points give 429 * 50 / 200 = 107.25. The check of `full` prevents a division by
    // zero, and negative points count as 0.
    instMask.setWidth(done ? width : full > 0 ? width * std::max(0, shown) / full : 0);
}
