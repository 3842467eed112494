/*
 * Connects the top bar's buttons once, in the constructor, and copies the player's data into the
 * fields in Build. The fields don't follow the data by themselves, so Build has to run again after
 * a change. A click on instCollisionLv opens the level tooltip, and the silver, gold and VIP
 * buttons close it before they lead elsewhere.
 */
#include "game/display/PageFrame/CHUD.h"

#include "game/Setting.h"
#include "game/data/GameData.h"
#include "game/data/bean/Player.h"
#include "game/display/GameView.h"
#include "game/display/TutorialLogic.h"
#include "game/display/onTap.h"
#include "game/display/popup/main/EventBannerPopup.h"
#include "game/display/popup/main/PremiumPopupNew.h"
#include "lib/StringUtil.h"
#include "platform/Button.h"

const Announce<CHUD> announced;

CHUD::CHUD(const ArtNode& art) : Clip(art)
{
    instVip.stopAt(Setting::IS_OSTREL ? 2 : 1); // the second animation frame says "noble" instead of "VIP"
    HideAllTooltip();
    part<DisplayObject>("instCollisionLv").onClick([this] { instTooltipLv.visible = true; });
    onTap(part("btn_silver"), "btn_click1", [this] { open("tax"); });
    onTap(part("btn_gold"), "btn_click1", "after_tutorial", [this] {
        HideAllTooltip();
        PremiumPopupNew::load();
    });
    onTap(part("btn_vip"), "btn_click1", [this] { open("vip"); });
    onTap(part("btn_event_banner"), "btn_click1", "eventBanner", [] { Popup::open<EventBannerPopup>(); });
}

void CHUD::Build()
{
    const Player& player = *GameData::player;
    text_name.setText(player.name);
    text_level.setText(std::to_string(player.level));
    // The data and the art name the money differently: player.gold is shown as silver, and
    // player.cash as gold.
    text_money_silver.setText(StringUtil::commaInt(player.gold));
    text_money_gold.setText(StringUtil::commaInt(player.cash));
    instVip.visible = player.vip > 0;
    text_vip.setText(std::to_string(player.vip));

    // A maximum of 0 gives the gauge no range to fill, so it never reaches BuildOn.
    if (player.GetMaxExp() > 0)
        instGuage.BuildOn(int(player.GetCurExp()), int(player.GetMaxExp()));
    else
        instGuage.BuildFull(); // the last level
    tooltip_value.setText(StringUtil::outOf((long long)player.GetCurExp(), (long long)player.GetMaxExp()));
}

void CHUD::open(const char* page)
{
    HideAllTooltip();
    GameView::loadPage(page);
}
